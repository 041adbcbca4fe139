#pragma once

class UI;

// Closes all screens and opens the smithy's menu, from another scene in the city. Without a smithy: says that one is needed.
void leadToSmithy(UI& asking);
