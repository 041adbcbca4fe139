#include "ui/common/askToJoin.h"

#include "obj/alliance/alliance.h"
#include "player.h"

bool inAlliance(UI& asking, const MsgBoxTexts& texts)
{
    if (player.getAlliance()->getUnionID() != 0) return true;
    asking.addModalUI(make<UI_msgBox>(texts, [&asking, alive = Ref<UI>(&asking)] { openAllianceBrowser(asking); }));
    return false;
}

void openAllianceBrowser(UI&)
{
    UI::showNotOpenYet();
}
