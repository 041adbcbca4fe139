/*
 * Lists the allied troops, with a countdown or an arrived sign for each, and lets the player send
 * one home. The constructor asks for the data; on MSG::EMBASSY refreshShow rebuilds the rows,
 * choose marks one of them, and heartbeat keeps the countdowns going. rows and chosen go by the
 * troop ids of embassyMgr.
 */
#include "ui/embassy/embassy.h"

#include "game.h"
#include "player.h"
#include "playerData/embassyMgr.h"
#include "ui/common/countdown.h"
#include "ui/common/dialogs.h"
#include "ui/msgBox/msgBox.h"
#include "vq/common.h"
#include "vq/lang.h"
#include "vq/tables/cityRows.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

UI_embassy::UI_embassy(const Building& building) : level(building.build.lv)
{
    embassyMgr.init();
    openPage("embassy.json", building.bInfo->name);
    totalRow = list("ListView_info").takeTemplate("Panel_total");
    troopRow = list("ListView_info").takeTemplate("Panel_troop");
    onTap("ImageView_sendBack", [this] { sendBack(); });
    // Listening starts before the request, so that news of its answer finds the page ready.
    listen<MSG::EMBASSY>([this] { refreshShow(); });
    embassyMgr.httpReqReqestData(showLoading());
}

void UI_embassy::refreshShow()
{
    ListView& shown = list("ListView_info");
    shown.clear();
    rows.clear();
    // The marked troop may be gone after a change, so the choice is dropped and the button stays
    // disabled until a tap.
    choose(0);
    const auto& armies = embassyMgr.getArmys();
    widget("Panel_empty").setVisible(armies.empty());
    widget("Panel_buttons").setVisible(!armies.empty());
    shown.setVisible(!armies.empty());

    const EmbassyRow* capacity = game.data.embassy.atLevel(level);
    const Ref<Node> total = totalRow->clone();
    total->get<Label>("Label_total").setText(vq::format("%s/%s", embassyMgr.getTotalNumber(), capacity ? capacity->alliedTroopDEFMax : 0));
    shown.append(total);
    for (const auto& [id, army] : armies) {
        constexpr int longest = 10;
        const Ref<Node> row = rows[id] = troopRow->clone();
        row->get<Label>("Label_name").setText(vq::common::omitString(getStrByID(1205) + ": " + army.name, longest));
        row->get<Label>("Label_number").setText(vq::format(getStrByID(1017), army.num));
        onTap(row->get("ImageView_bg"), [this, id] { choose(id); });
        shown.append(row);
    }
    updateInfo();
}

void UI_embassy::choose(std::int64_t troop)
{
    chosen = troop;
    for (const auto& [id, row] : rows) row->get("ImageView_selected").setVisible(id == chosen);
    setEnabled("ImageView_sendBack", chosen != 0);
}

void UI_embassy::heartbeat(double dt)
{
    UI::heartbeat(dt);
    updateInfo();
}

void UI_embassy::updateInfo()
{
    for (const auto& [id, army] : embassyMgr.getArmys()) {
        const auto row = rows.find(id);
        // An army that has no row yet is passed over until the next refreshShow.
        if (row == rows.end()) continue;
        const std::int64_t left = army.endTime - player.getServerTime();
        showTimeLeft(*row->second, left, 0, getStrByID(5195));
        // With 0 left the countdown still shows; the arrived sign takes over at -1.
        row->second->get("Label_countdown").setVisible(left >= 0);
        row->second->get("Panel_arrived").setVisible(left < 0);
    }
}

void UI_embassy::sendBack()
{
    const auto army = embassyMgr.getArmys().find(chosen);
    if (army == embassyMgr.getArmys().end()) return;
    // For a troop still on its way the player gets a message and no request goes out.
    if (army->second.endTime > player.getServerTime())
        return addModalUI(make<UI_successBox>(getStrByID(5196), getStrByID(5197)));
    // The id is copied, as a refresh may set chosen to 0 while the question stands open.
    UI_msgBox::ask(*this, 5203, 5204, [this, troop = chosen] {
        embassyMgr.httpReqRepatriate(troop, showLoading(&widget("ImageView_sendBack")));
    });
}
