#pragma once

class UI;

// True once the player has a smithy. Anybody else reads that one is needed.
bool haveSmithy(UI& asking);

// Closes all screens and opens the smithy's menu, from another scene in the city. Without a smithy: says that one is needed.
void leadToSmithy(UI& asking);
