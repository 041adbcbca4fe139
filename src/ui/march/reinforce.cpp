#include "ui/march/reinforce.h"

#include "obj/buildingKind.h"
#include "ui/common/dialogs.h"
#include "vq/lang.h"

using vq::lang::getStrByID;

void reinforceLord(UI& asking, Node* tapped, std::int64_t lord)
{
    asking.operate(tapped, 6, 9, {{"id", lord}, {"sid", buildingKind::embassy}}, [asking = Ref<UI>(&asking)](const Record& reply) {
        if (vq::num(reply, "num") > 0) return UI::showNotOpenYet();
        asking->addModalUI(make<UI_noBuildingNotice>(getStrByID(1254), buildingKind::embassy, 1, getStrByID(5076)));
    });
}
