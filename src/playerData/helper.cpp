/*
 * Sums an attribute's bonuses over the player's managers and applies them to base values that come
 * from the caller or from the building tables. Nearly everything goes through getAttrAddn: with a
 * filter it asks the chosen managers, without one it asks them all and adds the running events.
 * Nothing is stored here, so each call reflects the managers' present state, and they must be in
 * place before the first call.
 */
#include "playerData/helper.h"

#include "dataMgr/bufManager/bufManager.h"
#include "dataMgr/bufManager/buildBufManager.h"
#include "dataMgr/bufManager/titleBufManager.h"
#include "dataMgr/buildingMgr.h"
#include "dataMgr/gainManager.h"
#include "dataMgr/hero.h"
#include "dataMgr/researchMgr.h"
#include "dataMgr/vipStatus.h"
#include "game.h"
#include "obj/buildingKind.h"
#include "player.h"
#include "playerData/additions.h"
#include "playerData/globalData.h"
#include "vq/tables/cityRows.h"
#include "vq/tables/heroRows.h"

namespace {

// OUTPUT is only a base: a resource index from 1 to 5 is added to it, so food is 102. LOAD and
// MARCH_SPEED have counterparts for each soldier type, which ofType works out.
enum Attribute : std::int64_t {
    LOAD = 44, MARCH_SPEED = 45, OUTPUT = 100, RESEARCH_SPEED = 106, BUILD_SPEED = 107, TRAINING_SPEED = 109,
    TRAP_SPEED = 111, MARCHES = 130, TRANSPORT_SPEED = 201, SOLDIERS_PER_MARCH = 302
};

// The same attribute of one soldier type: 4, 14, 24, 34 for loads; 5, 15, 25, 35 for march speed.
std::int64_t ofType(std::int64_t attributeOfAll, int type)
{
    return attributeOfAll - 40 + 10 * (type - 1);
}

// What an attribute of all soldiers and the same one of a type add up to. A hero who stays at home gives nothing.
std::int64_t marchAddn(std::int64_t attributeOfAll, int type, bool withHero)
{
    std::int64_t total = 0;
    for (const std::int64_t attribute : {attributeOfAll, ofType(attributeOfAll, type)}) {
        total += player.helper->getAttrAddn(attribute);
        // The full sum already holds the hero's share, so it is taken off again: 1500 in all with
        // 500 from the hero leaves 1000. Events and the other sources stay in.
        if (!withHero) total -= player.helper->getAttrAddn(attribute, globalData::HERO);
    }
    return total;
}

struct Production {
    std::int64_t output = 0, capacity = 0;
};

// What the city's buildings for a resource yield without any bonus.
Production productionOf(int index)
{
    // The order is that of the resource indices, 1 to 5: index 2 reads the farm. A change of order
    // would give resources the wrong buildings.
    static constexpr std::int64_t producers[] = {buildingKind::villa, buildingKind::farm, buildingKind::lumberMill,
                                                 buildingKind::quarry, buildingKind::ironMine};
    Production total;
    // Keeps producers[index - 1] in bounds; any other index yields zeros.
    if (index < 1 || index > 5) return total;
    for (const auto& building : player.buildingMgr->getBuildingsBySid(producers[index - 1])) {
        const int level = building->lv;
        // Villas have a table of their own, the other producers share one by sid and level. A
        // building whose level has no row adds nothing.
        if (building->sid == buildingKind::villa) {
            const VillaRow* row = game.data.villa.find([level](const VillaRow& each) { return each.level == level; });
            if (row) total = {total.output + row->resCount, total.capacity + row->max};
        } else if (const ResRow* row = game.data.resLevel(building->sid, level)) {
            total = {total.output + row->resCount, total.capacity + row->max};
        }
    }
    return total;
}

std::int64_t outputOf(int index, std::int64_t addition, bool addOnly)
{
    // A negative sum counts as no bonus, so the output shown never falls below the base through
    // it.
    addition = std::max<std::int64_t>(addition, 0);
    const std::int64_t output = productionOf(index).output;
    return addOnly ? bonusOf(output, addition) : raised(output, addition);
}

const MainRow* mainRow()
{
    // May be nullptr when the level has no row; both callers check for that.
    return game.data.main.atLevel(player.buildingMgr->getBuildingMaxLvBySid(buildingKind::mainBuilding));
}

}  // namespace

std::int64_t Helper::getAttrAddn(std::int64_t id) const
{
    using namespace globalData;
    // Events have no bit in ADDNFILTER and are added only here. A call with a filter leaves them
    // out, even with every bit set.
    return getAttrAddn(id, RESEARCH | HERO | VIP | ITEMBUF | SPECIALBUF | BUILDBUFF | TITLEBUFF)
           + player.gainManager->getAttrAddn(id);
}

std::int64_t Helper::getAttrAddn(std::int64_t id, unsigned filter) const
{
    std::int64_t total = 0;
    if (filter & globalData::HERO) total += player.hero->getAttrAddn(id);
    if (filter & globalData::RESEARCH) total += player.researchMgr->getAttrAddn(id);
    if (filter & globalData::VIP) total += player.vipStatus->getAttrAddn(id);
    if (filter & globalData::ITEMBUF) total += player.bufManager->getAttrAddn(id);
    // bufManager serves two bits: its special bonuses are kept apart from those of ITEMBUF and are
    // counted only when asked for.
    if (filter & globalData::SPECIALBUF) total += player.bufManager->getSpecialAttrAddn(id);
    if (filter & globalData::BUILDBUFF) total += player.buildBufManager->getAttrAddn(id);
    if (filter & globalData::TITLEBUFF) total += player.titleBufManager->getAttrAddn(id);
    return total;
}

std::int64_t Helper::getFreeCD() const
{
    // Checked before the row, so that an expired VIP gives nothing even if its level still has
    // one.
    if (!player.vipStatus->isActive()) return 0;
    const VipRow* row = player.vipStatus->getVipInfo();
    return row ? row->award1 : 0;
}

// A malus never makes building and research slower.
std::int64_t Helper::getBuildRealCD(std::int64_t t) const
{
    return hastened(t, std::max<std::int64_t>(0, getAttrAddn(BUILD_SPEED)));
}

std::int64_t Helper::getResearchRealCD(std::int64_t t) const
{
    return hastened(t, std::max<std::int64_t>(0, getAttrAddn(RESEARCH_SPEED)));
}

std::int64_t Helper::getSoldierTrainTime(std::int64_t t) const
{
    // Unlike for building and research, a negative sum is passed on as it is.
    return hastened(t, getAttrAddn(TRAINING_SPEED));
}

std::int64_t Helper::getTrapTrainTime(std::int64_t t) const
{
    return hastened(t, getAttrAddn(TRAP_SPEED));
}

std::int64_t Helper::getMarchTime(std::int64_t t, int type, bool withHero) const
{
    return hastened(t, marchAddn(MARCH_SPEED, type, withHero));
}

std::int64_t Helper::getResourceTransTime(std::int64_t t, int type) const
{
    // The three bonuses are added up and applied once: 500, 300 and 200 act as 1000, a tenth. The
    // hero's share is always included, as there is no withHero here.
    return hastened(t, getAttrAddn(TRANSPORT_SPEED) + getAttrAddn(MARCH_SPEED) + getAttrAddn(ofType(MARCH_SPEED, type)));
}

std::int64_t Helper::getLoadedByType(std::int64_t load, int type, bool withHero) const
{
    return raised(load, marchAddn(LOAD, type, withHero));
}

std::int64_t Helper::getResOutput(int index, bool addOnly) const
{
    return outputOf(index, getAttrAddn(OUTPUT + index), addOnly);
}

std::int64_t Helper::getResOutput(int index, bool addOnly, unsigned filter) const
{
    return outputOf(index, getAttrAddn(OUTPUT + index, filter), addOnly);
}

std::int64_t Helper::getVIPAddRes(int index) const
{
    // Each source's share is taken from the base output and cut off at 0 by itself, so the shares
    // need not add up to the whole. With 1000 from VIP and -400 from research these show 1000 and
    // 0, while together they count as 600.
    return getResOutput(index, true, globalData::VIP);
}

std::int64_t Helper::getResearchAddRes(int index) const
{
    return getResOutput(index, true, globalData::RESEARCH);
}

std::int64_t Helper::getHeroAddRes(int index) const
{
    return getResOutput(index, true, globalData::HERO);
}

std::int64_t Helper::getItemBufAddRes(int index) const
{
    return getResOutput(index, true, globalData::ITEMBUF);
}

std::int64_t Helper::getResCapacity(int index) const
{
    // Capacity is the plain sum over the buildings; no bonus is applied to it.
    return productionOf(index).capacity;
}

std::int64_t Helper::getNumPerTroop() const
{
    const MainRow* row = mainRow();
    return row ? raisedToNearest(row->soldierMax, getAttrAddn(SOLDIERS_PER_MARCH)) : 0;
}

double Helper::getTroopNum() const
{
    const MainRow* row = mainRow();
    // The cast keeps the fraction that a whole-number division would drop, so rounding is left to
    // the caller. Without a row only the bonus counts.
    return (row ? row->troopMax : 0) + static_cast<double>(getAttrAddn(MARCHES)) / additionUnit;
}
