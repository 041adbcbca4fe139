/*
 * Tells members by an alliance id other than 0; others get a box that leads to the browser.
 */
#include "ui/common/askToJoin.h"

#include "obj/alliance/alliance.h"
#include "player.h"
#include "ui/union/findUnion.h"

bool inAlliance(UI& asking, const MsgBoxTexts& texts)
{
    if (player.getAlliance()->getUnionID() != 0) return true;
    // The Ref keeps the asking screen alive until the answer.
    asking.addModalUI(make<UI_msgBox>(texts, [&asking, alive = Ref<UI>(&asking)] { openAllianceBrowser(asking); }));
    return false;
}

void openAllianceBrowser(UI& asking)
{
    if (asking.type() == UI::Type::modal) asking.close();           // it would hide the browser
    asking.addUI(make<UI_findUnion>());
}
