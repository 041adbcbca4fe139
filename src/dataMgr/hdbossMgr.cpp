/*
 * Builds the boss list afresh from what the offer was told whenever it is asked for, and stores no
 * copy. A prize is found through the style that a boss and a row share, so rows of one style share
 * it.
 */
#include "dataMgr/hdbossMgr.h"

#include "game.h"
#include "vq/msgCenter.h"
#include "vq/tables/armyRows.h"

HdbossMgr::HdbossMgr() : OfferMgr({Offer("hdboss", Offer::MILLISECONDS)}, [] { vq::sendMsg<MSG::HDBOSS_ACTIVITY>(); }) {}

std::vector<HdbossMgr::Boss> HdbossMgr::getBosses() const
{
    std::vector<Boss> bosses;
    for (const Record& row : vq::at(getOffer().told(), "boss"))
        bosses.push_back({vq::text(row, "bossname"), vq::numbers(vq::at(row, "bossid")), vq::numbers(vq::at(row, "kill")), vq::num(row, "style")});
    return bosses;
}

std::int64_t HdbossMgr::firstPrize(std::int64_t sid) const
{
    const HDBossRow* row = game.data.HDBoss.bySid(sid);
    // A boss without prizes is passed over, so a later one of the same style can still answer.
    for (const Boss& boss : getBosses())
        if (row && boss.style == row->style && !boss.prizes.empty()) return boss.prizes.front();
    return 0;
}
