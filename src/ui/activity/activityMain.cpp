/*
 * Shows a fixed list of four events, each row tied to the manager that tells its status and time.
 * heartbeat redraws both from the managers, so no message is needed when an event begins or ends.
 * The solo and fortress rows open their screens directly; the alliance and kingdom rows first
 * fetch the event from the server through openFresh.
 */
#include "ui/activity/activityMain.h"

#include "dataMgr/activity/kingdomActivityMgr.h"
#include "dataMgr/activity/soloActivityMgr.h"
#include "dataMgr/activity/unionActivityMgr.h"
#include "dataMgr/battle/fortressMgr.h"
#include "player.h"
#include "ui/activity/fortressActive.h"
#include "ui/activity/kingdomActivity.h"
#include "ui/activity/soloActivity.h"
#include "ui/activity/unionActivity.h"
#include "ui/common/askToJoin.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using globalData::OPEN_STATUS;
using vq::lang::getStrByID;

UI_activityMain::UI_activityMain()
{
    openPlain("activityMain.json");
    ListView& events = list("ListView_16");
    const EventRows patterns;
    // Builds a row, hooks up its tap and remembers row and manager for refresh. The tap passes the
    // row on, because openFresh hands it to operate.
    const auto add = [&](const EventMgr& mgr, const std::string& name, const char* picture, auto open) {
        const Ref<Node> row = patterns.make("Panel_20425");
        row->get<Label>("Label_20462").setText(name);
        row->get<Image>("ImageView_20455").setImage(config.dirUI.common + picture);
        onTap(row->get("Image_69_0"), [open, row = row.get()] { open(*row); });
        events.append(row);
        rows.emplace_back(row, &mgr);
    };
    add(*player.soloActivityMgr, getStrByID(5353), "activity_20.png", [this](Node&) { addUI(make<UI_soloActivity>()); });
    add(*player.unionActivityMgr, getStrByID(5607), "activity_21.png", [this](Node& row) {
        // Nothing is fetched or opened unless inAlliance agrees.
        if (inAlliance(*this, {getStrByID(6034), getStrByID(8179), getStrByID(6035), getStrByID(6036)}))
            openFresh(row, *player.unionActivityMgr, [this] { addUI(make<UI_unionActivity>()); });
    });
    add(*player.kingdomActivityMgr, getStrByID(11171), "activity_22.png",
        [this](Node& row) { openFresh(row, *player.kingdomActivityMgr, [this] { addUI(make<UI_kingdomActivity>()); }); });
    add(*player.fortressMgr, vq::format(getStrByID(11616), getStrByID(12903)), "activity_24.png", [this](Node&) { addUI(make<UI_fortressActive>()); });
    refresh();
}

void UI_activityMain::openFresh(Node& row, RankedEventMgr& mgr, const std::function<void()>& open)
{
    // One handler serves both outcomes, since takeEvent judges the reply. It runs before isValid,
    // so the manager gets the reply even if this screen is no longer valid. open is captured by
    // value, as its reference may not last until then.
    const auto answered = [this, &mgr, open](const Record& reply) {
        if (mgr.takeEvent(reply) && isValid()) open();
    };
    operate(&row, RankedEventMgr::channel, mgr.rules.fetch, Record::object(), answered, answered);
}

void UI_activityMain::heartbeat(double dt)
{
    UI::heartbeat(dt);
    refresh();
}

void UI_activityMain::refresh()
{
    for (const auto& [row, mgr] : rows) {
        const OPEN_STATUS state = mgr->getStatus();
        const bool open = state == OPEN_STATUS::OPEN;
        row->get("Image_69").setVisible(open);
        row->get("ImageView_1644_0").setVisible(open);
        row->get("Label_1643").setVisible(state != OPEN_STATUS::CLOSE);
        // 5354 stands for open, 5374 for closed and 5375 for the remaining states, in which the
        // time label shows but the two pictures don't.
        row->get<Label>("Label_20462_0").setText(getStrByID(open ? 5354 : state == OPEN_STATUS::CLOSE ? 5374 : 5375));
        showEventTime(row->get<Label>("Label_1643"), row->get<ProgressBar>("LoadingBar_1640"), mgr->getTime(), mgr->getWindow());
    }
}
