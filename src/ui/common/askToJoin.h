#pragma once

#include "ui/msgBox/msgBox.h"

// True for the member of an alliance. Anybody else is asked, in these words, whether he wants to look for one.
bool inAlliance(UI& asking, const MsgBoxTexts& texts);

void openAllianceBrowser(UI& asking);
