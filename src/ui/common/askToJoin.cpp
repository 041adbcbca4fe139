#include "ui/common/askToJoin.h"

#include "obj/alliance/alliance.h"
#include "player.h"

bool inAlliance(UI& asking, const MsgBoxTexts& texts)
{
    if (player.getAlliance()->getUnionID() != 0) return true;
    asking.addModalUI(make<UI_msgBox>(texts, [asking = Ref<UI>(&asking)] {
        if (asking->type() == UI::Type::modal) asking->close();         // it would hide the alliance browser
        UI::showNotOpenYet();
    }));
    return false;
}
