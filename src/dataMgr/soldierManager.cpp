/*
 * Tracks the player's soldiers by type in the city, in the field and wounded, along with the queue
 * of those being healed. The server's records set total, field and wounded, and the city is worked
 * out from them. Between records, training, dismissal, marches and healing adjust the same armies
 * at once and report it by SOLDIER_NUM_CHANGE, whose flags name the groups that changed. The next
 * record that brings any of the three groups works out the city anew.
 */
#include "dataMgr/soldierManager.h"

#include "dataMgr/buildingMgr.h"
#include "game.h"
#include "obj/buildingKind.h"
#include "obj/cdBox.h"
#include "player.h"
#include "playerData/helper.h"
#include "vq/hints.h"
#include "vq/msgCenter.h"
#include "vq/tables/armyRows.h"
#include "vq/tables/cityRows.h"

#include <algorithm>

namespace {

enum Hint { TRAINED = 1000, DISMISSED = 1001, HEALED = 1007 };
constexpr int types = 4;

std::string nameOf(int type)
{
    const ArmyRow* row = Army::infoOf(type);
    return row ? row->name : std::string();
}

// A short list sets the types that it has.
bool readArmy(Army& army, const Record& counts)
{
    // False tells read that the record has no word on this group, which then keeps its numbers.
    if (!counts.is_array()) return false;
    for (int type = 1; type <= types && static_cast<std::size_t>(type) <= counts.size(); ++type) {
        army.setSoldier(type, vq::num(counts, static_cast<std::size_t>(type - 1)));
    }
    return true;
}

}  // namespace

void SoldierManager::init()
{
    *this = SoldierManager();
}

void SoldierManager::initData(const Record& reply)
{
    read(reply);
    // Only the login reply fills the healing queue; syncData does not touch it.
    initSoldierHealingInfo(vq::at(reply, "branchHN"));
}

void SoldierManager::syncData(const Record& heart)
{
    read(heart);
}

void SoldierManager::read(const Record& record)
{
    SoldierNumNews changed;
    changed.total = readArmy(total, vq::at(record, "branch"));
    changed.field = readArmy(field, vq::at(record, "branchA"));
    changed.wounded = readArmy(wounded, vq::at(record, "branchH"));
    if (changed.wounded) vq::sendMsg<MSG::HOSPITAL_HURT_REFRESH>();
    if (!changed.total && !changed.field && !changed.wounded) return;
    // The city starts again from the total, which also replaces what armyLeave and the others
    // worked out. With 100 in total, 10 wounded and 20 in the field, 70 are in the city.
    city = total;
    city.subArmy(wounded);
    city.subArmy(field);
    changed.city = true;
    vq::sendMsg<MSG::SOLDIER_NUM_CHANGE>(changed);
}

void SoldierManager::soldierTrainFinish(const CdInfo& training)
{
    // Total and city grow by the same number, so that total = city + wounded + field still holds.
    total.addSoldier(training.type, training.number);
    city.addSoldier(training.type, training.number);
    vq::showMsg(TRAINED, nameOf(training.type), training.number);
    vq::sendMsg<MSG::BARRACK_TRAIN_FIN>({CDTYPE::BRANCH, &training});
    vq::sendMsg<MSG::SOLDIER_NUM_CHANGE>({.city = true, .total = true});
}

void SoldierManager::armyLeave(const Army& army)
{
    // Until then the total keeps them, and the three groups add up to less than it.
    city.subArmy(army);     // the server's next word puts them into the field
    vq::sendMsg<MSG::SOLDIER_NUM_CHANGE>({.city = true});
}

void SoldierManager::fireSoldier(int type, std::int64_t number)
{
    total.addSoldier(type, -number);
    city.addSoldier(type, -number);
    vq::showMsg(DISMISSED, nameOf(type), number);
    vq::sendMsg<MSG::SOLDIER_NUM_CHANGE>({.city = true, .total = true});
}

void SoldierManager::initSoldierHealingInfo(const Record& row)
{
    // Two numbers precede the counts, so a full row has at least 4 + 2 = 6 entries and type 1
    // stands at index 2.
    if (!row.is_array() || row.size() < types + 2) return;     // the countdown skips such a row, too
    for (int type = 1; type <= types; ++type) healing.setSoldier(type, vq::num(row, static_cast<std::size_t>(type + 1)));
}

void SoldierManager::timedHealStart(const SoldierCounts& counts, std::int64_t seconds)
{
    // Replaces the whole queue. The soldiers stay among the wounded until timedHealFinish.
    healing = Army(counts);
    player.cdBox->start(CDTYPE::REMEDY, seconds, {.soldier = counts});
}

void SoldierManager::healSoldierFinish(const SoldierCounts& counts)
{
    heal(counts, false);
}

void SoldierManager::timedHealFinish(const SoldierCounts& counts)
{
    // The queue is emptied first, so that listeners to the messages from heal no longer see these
    // soldiers as waiting.
    healing.clear();
    heal(counts, true);
}

void SoldierManager::heal(SoldierCounts counts, bool timed)
{
    for (int type = 1; type <= types; ++type) {
        std::int64_t& count = counts[static_cast<std::size_t>(type - 1)];
        // With 50 wounded and 30 of them queued, healing at once reaches at most 20, while the end
        // of the queue may take up to all 50.
        const std::int64_t there = timed ? wounded.getSoldierNumberByType(type) : getHealableSoldierNum(type);
        // The inner max keeps the upper bound from falling below 0, since clamp needs its bounds
        // in order.
        count = std::clamp<std::int64_t>(count, 0, std::max<std::int64_t>(there, 0));
    }
    const Army healed(counts);
    // Healed soldiers only change groups, so the total stays the same and its flag is not set
    // below.
    wounded.subArmy(healed);
    city.addArmy(healed);
    vq::showMsg(HEALED, healed.getSoldierTotalNumber());
    vq::sendMsg<MSG::HOSPITAL_HEAL_FINISH>();
    vq::sendMsg<MSG::SOLDIER_NUM_CHANGE>({.city = true, .wounded = true});
}

std::int64_t SoldierManager::getHealableSoldierNum(int type) const
{
    return wounded.getSoldierNumberByType(type) - healing.getSoldierNumberByType(type);
}

std::string SoldierManager::getTypeName(int type) const
{
    const ArmyTypeRow* row = type > 0 ? game.data.armyType.atLevel(type) : nullptr;
    return row ? row->name : std::string();
}

std::int64_t SoldierManager::getTrainOnceUpLimit() const
{
    std::int64_t limit = 0;
    // The limits of all barracks add up. One whose level has no row adds nothing.
    for (const BuildingRecord* building : player.buildingMgr->getBuildingsBySid(buildingKind::barracks)) {
        if (const BarrackRow* row = game.data.barrack.atLevel(building->lv)) limit += row->soldierMax;
    }
    return limit;
}

std::int64_t SoldierManager::getHurtUpLimit() const
{
    std::int64_t limit = 0;
    for (const BuildingRecord* building : player.buildingMgr->getBuildingsBySid(buildingKind::hospital)) {
        if (const HospitalRow* row = game.data.hospital.atLevel(building->lv)) limit += row->woundedSoldierMax;
    }
    return limit;
}

std::int64_t SoldierManager::getCitySoldierLimit() const
{
    // The product is taken as a double, and its fraction is cut off.
    return static_cast<std::int64_t>(static_cast<double>(player.helper->getNumPerTroop()) * player.helper->getTroopNum());
}

OrderLimit SoldierManager::getCurTrainUpLimit(int type) const
{
    const ArmyRow* row = getArmyInfoByType(type);
    if (!row) return {};
    const CdInfo& training = player.cdBox->getCDInfo(CDTYPE::BRANCH);
    const std::int64_t inTraining = training.cd != 0 ? training.number : 0;
    // Soldiers in training are not in the total yet but will need room. With a limit of 1000, a
    // total of 900 and 60 in training, 40 more fit. The wounded and those in the field take up
    // room too.
    const std::int64_t room = getCitySoldierLimit() - total.getSoldierTotalNumber() - inTraining;
    return orderLimit(std::min(getTrainOnceUpLimit(), room), row->costs, playerStocks());
}
