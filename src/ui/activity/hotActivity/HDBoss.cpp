/*
 * Fills a list with one row for each of the festival's bosses, once, when the screen opens. The
 * row's template is taken out of the list first and cloned for every boss.
 */
#include "ui/activity/hotActivity/HDBoss.h"

#include "dataMgr/hdbossMgr.h"
#include "game.h"
#include "player.h"
#include "ui/common/rewardRows.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/tables/armyRows.h"

using namespace engine;
using vq::lang::getStrByID;

UI_HDBoss::UI_HDBoss()
{
    constexpr std::size_t places = 5;
    openPage("HDBoss.json", getStrByID(704));
    ListView& rows = list("ListView_64");
    const Ref<Node> pattern = rows.takeTemplate("Panel_119");
    const auto date = [](std::int64_t time) { return vq::datetime::strDate(time, "%Y/%m/%d"); };
    const EventWindow& window = player.hdbossMgr->getOffer().getWindow();
    // The dates come from the window of the whole offer, so one text serves every boss.
    const std::string dates = getStrByID(70404) + ":  " + date(window.startTime) + "-" + date(window.endTime);
    for (const HdbossMgr::Boss& boss : player.hdbossMgr->getBosses()) {
        const Ref<Node> row = pattern->clone();
        row->get<Label>("Label_name").setText(getStrByID(70403) + boss.name);
        row->get<Label>("Label_time").setText(dates);
        // A boss may have several ids, and the first gives the picture. Without a table row for it
        // the template's picture stays.
        if (const HDBossRow* first = boss.sids.empty() ? nullptr : game.data.HDBoss.bySid(boss.sids.front()))
            row->get<Image>("Image_90").setImage(config.dirUI.bossHead + first->headPic);
        // With three prizes, places 1 to 3 are filled and 4 and 5 hidden. Prizes after the fifth
        // are not shown.
        for (std::size_t i = 0; i < places; ++i) {
            Node& place = row->get("Image_gift" + std::to_string(i + 1));
            place.setVisible(i < boss.prizes.size());
            if (place.visible()) showReward(place, rewardOf(boss.prizes[i]));
        }
        rows.append(row);
    }
}
