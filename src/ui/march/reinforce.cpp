/*
 * Leads from an ally's id to a march that brings him soldiers. reinforceLord first asks the server
 * about his embassy and opens the popup only if there is one. The popup then asks how many
 * soldiers are there and how many fit, and hands the difference to the march screen as its upper
 * limit.
 */
#include "ui/march/reinforce.h"

#include "obj/alliance/alliance.h"
#include "obj/buildingKind.h"
#include "player.h"
#include "ui/common/dialogs.h"
#include "ui/march/march.h"
#include "vq/lang.h"
#include "vq/text.h"

using vq::lang::getStrByID;

void reinforceLord(UI& asking, Node* tapped, std::int64_t lord)
{
    asking.operate(tapped, 6, 9, {{"id", lord}, {"sid", buildingKind::embassy}}, [asking = Ref<UI>(&asking), lord](const Record& reply) {
        if (vq::num(reply, "num") > 0) asking->addUI(make<UI_reinforce>(lord));
        else asking->addModalUI(make<UI_noBuildingNotice>(getStrByID(1254), buildingKind::embassy, 1, getStrByID(5076)));
    });
}

UI_reinforce::UI_reinforce(std::int64_t lord_) : lord(lord_)
{
    openPopup("reinforce.json", getStrByID(1820));
    onTap("Button_reinforce", [this] { reinforce(); });
    onTap("Button_cancel", [this] { close(); });
    // room is still 0 here, so a tap before the reply would be refused as if the city were full.
    setEnabled("Button_reinforce", false);
    operate(nullptr, 6, 11, {{"id", lord}}, [this](const Record& reply) {
        const std::int64_t there = vq::num(reply, "num"), most = vq::num(reply, "count");
        // With 300 there and a most of 1000, room is 700.
        room = most - there;
        label("Label_soldiers").setText(vq::format("%d/%d", there, most));
        setEnabled("Button_reinforce", true);
    });
}

void UI_reinforce::reinforce()
{
    if (room <= 0) return addModalUI(make<UI_successBox>(getStrByID(5460), getStrByID(5461)));
    withPeaceWarning(*this, [this, alive = Ref<UI>(this)] {
        // Looked up at the tap, as the member may have left the alliance since the popup opened.
        const Member* member = player.getAlliance()->getMemberByID(lord);
        if (!member) return;
        const MapPosition& city = member->position;
        UI_march::openMarchUI(*this, {city.x, city.y, city.k}, globalData::MARCH_TYPE::REINFORCE, {.maxNumber = room},
                              [alive](const Army&, std::int64_t, bool) { alive->close(); });
    });
}
