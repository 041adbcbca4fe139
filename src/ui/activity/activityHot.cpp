/*
 * Lists the running offers, each with its time and a tap that opens its screen. The constructor
 * builds one Kind for each possible offer; refresh then gives a row to those that run and takes it
 * from those that don't, once at the start and again after each offer message. Between messages
 * heartbeat only updates the times.
 */
#include "ui/activity/activityHot.h"

#include "dataMgr/consumptionManager.h"
#include "dataMgr/depositManager.h"
#include "dataMgr/discountManager.h"
#include "dataMgr/gainManager.h"
#include "dataMgr/hdbossMgr.h"
#include "player.h"
#include "ui/activity/eventRows.h"
#include "ui/activity/hotActivity/HDBoss.h"
#include "ui/activity/hotActivity/depositActivity.h"
#include "ui/activity/hotActivity/discountActivity.h"
#include "ui/activity/hotActivity/gainActivity.h"
#include "vq/lang.h"

using namespace engine;
using vq::lang::getStrByID;

UI_activityHot::UI_activityHot()
{
    openPlain("activityHot.json");
    // makeRow clones this pattern, so it must be taken before the first refresh.
    pattern = list("ListView_root").takeTemplate("Panel_item");
    notice = EventRows().notice(5374);
    // Each Kind points to the manager's offer and doesn't copy it, so the offers must stay in
    // place as long as this screen lives.
    kinds = {{&player.depositManager->getOffer(), "activity_cz.png", [] { return make<UI_depositActivity>(*player.depositManager, 5540); }, 5540, 5543},
             {&player.consumptionManager->getOffer(), "activity_xf.png", [] { return make<UI_depositActivity>(*player.consumptionManager, 5544); }, 5544, 5545},
             {&player.discountManager->getOffer(), "activity_xs.png", [] { return make<UI_discountActivity>(); }, 5546, 5547},
             {.offer = &player.hdbossMgr->getOffer(), .picture = "hdboss.png", .open = [] { return make<UI_HDBoss>(); }, .state = 5354}};
    // kind++ hands over its old value, so the first offer opens screen 1 and the second screen 2.
    // These kinds set no title or text and take the server's words.
    for (int kind = 1; const Offer& blessing : player.gainManager->getOffers())
        kinds.push_back({&blessing, "activity_zy.png", [kind = kind++] { return make<UI_gainActivity>(kind); }});
    const auto changed = [this] { refresh(); };
    listen<MSG::DEPOSIT_ACTIVITY>(changed);
    listen<MSG::CONSUPTION_ACTIVITY>(changed);
    listen<MSG::DISCOUNT_ACTIVITY>(changed);
    listen<MSG::HDBOSS_ACTIVITY>(changed);
    listen<MSG::GAIN_ACTIVITY>(changed);
    refresh();
}

void UI_activityHot::heartbeat(double dt)
{
    UI::heartbeat(dt);
    for (const Kind& kind : kinds)
        if (kind.row) showTime(kind);
}

void UI_activityHot::refresh()
{
    ListView& rows = list("ListView_root");
    // The notice goes out first, so that the count at the end sees offer rows only.
    rows.remove(notice.get());
    for (Kind& kind : kinds) {
        if (!kind.offer->runs()) {
            rows.remove(kind.row.get());
            kind.row = nullptr;
            continue;
        }
        if (!kind.row) rows.append(kind.row = makeRow(kind));
        const Record& told = kind.offer->told();
        kind.row->get<Label>("Label_title").setText(kind.title ? getStrByID(kind.title) : vq::text(told, "title", vq::text(told, "name")));
        kind.row->get<Label>("Label_text").setText(kind.text ? getStrByID(kind.text) : vq::text(told, "text"));
        showTime(kind);
    }
    if (rows.count() == 0) rows.append(notice);
}

Ref<Node> UI_activityHot::makeRow(const Kind& kind)
{
    const Ref<Node> row = pattern->clone();
    row->get<Label>("Label_desc").setText(getStrByID(kind.state));
    row->get<Image>("Image_icon").setImage(config.dirUI.common + kind.picture);
    // The opener is copied, so the tap doesn't depend on the Kind.
    onTap(row->get("Image_row"), [this, open = kind.open] { addUI(open()); });
    return row;
}

void UI_activityHot::showTime(const Kind& kind)
{
    // Needs a row: refresh sets it beforehand and heartbeat skips the kinds without one.
    showEventTime(kind.row->get<Label>("Label_time"), kind.row->get<ProgressBar>("ProgressBar_time"), kind.offer->getTime(), &kind.offer->getWindow());
}
