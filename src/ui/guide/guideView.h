#pragma once

// The tutorial shows itself on the present scene from here on.
void showGuide();
