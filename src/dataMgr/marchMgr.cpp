#include "dataMgr/marchMgr.h"

#include "config.h"
#include "game.h"
#include "player.h"
#include "vq/httpCmd.h"
#include "vq/lang.h"
#include "vq/msgCenter.h"

using globalData::ARMY_TYPE;

namespace {

struct StateLook {
    const char* icon;
    int caption;
};

const StateLook& lookOf(ARMY_TYPE state)
{
    static constexpr StateLook looks[] = {
        {"march_3", 8211},      // MARCH_TO
        {"march_7", 5094},      // CAMP_ING
        {"march_7", 8214},      // SOURCE_ING
        {"kd_5", 8211},         // SCOUT_TO
        {"alliance_27", 8211},  // SOURCE_TO
        {"march_3", 5095},      // REINFORCE_TO
        {"march_8", 8212},      // MARCH_BACK
        {"march_3", 5095},      // LEAGUECITY
        {"march_3", 8215},      // RALLYING
        {"march_3", 8211},      // KING_BATTLE_TO
        {"march_7", 8215},      // KING_BATTLE_OCCUPY
        {"march_3", 8215},      // KING_BATTLE_RALLY
        {"march_7", 8214},      // SOURCE_GOLD
    };
    const std::size_t position = static_cast<std::size_t>(state) - 1;
    return looks[position < std::size(looks) ? position : 0];
}

bool minesDiamonds(std::int64_t field)
{
    const ResourcesRow* row = game.data.resources.bySid(field);
    return row && row->growth == 0;
}

// What an army is about, from its purpose: the server's number for why it left.
ARMY_TYPE stateOf(std::int64_t purpose, const ArmyInfo& army)
{
    using enum ARMY_TYPE;
    static constexpr ARMY_TYPE states[] = {MARCH_TO, MARCH_TO, MARCH_BACK, SOURCE_ING, SOURCE_TO, REINFORCE_TO,
                                           MARCH_TO, SCOUT_TO, MARCH_BACK, KING_BATTLE_TO, KING_BATTLE_OCCUPY};
    constexpr int occupies = 0, gathers = 3, reinforces = 5, rallies = 6, rallyForThrone = 9;
    const bool arrived = army.pStart == army.pEnd, waits = army.tStart > player.getServerTime();
    switch (purpose) {
    case occupies: return arrived ? CAMP_ING : MARCH_TO;
    case gathers: return minesDiamonds(army.name2) ? SOURCE_GOLD : SOURCE_ING;
    case reinforces: return arrived ? LEAGUECITY : REINFORCE_TO;
    case rallies: return waits ? RALLYING : MARCH_TO;
    case rallyForThrone: return waits ? KING_BATTLE_RALLY : arrived ? KING_BATTLE_OCCUPY : KING_BATTLE_TO;
    default: return purpose > 0 && purpose < std::ssize(states) ? states[purpose] : MARCH_TO;
    }
}

ServerMgr::Position place(const Record& row, std::size_t x)
{
    return {static_cast<int>(vq::num(row, x)), static_cast<int>(vq::num(row, x + 1))};
}

// Of a row's 27 values, what the lists of armies show.
ArmyInfo readArmy(const Record& row)
{
    constexpr std::size_t formed = 24;
    ArmyInfo army{.id = vq::num(row, 0), .pStart = place(row, 2), .pEnd = place(row, 4), .tStart = vq::num(row, 6),
                  .tEnd = vq::num(row, 7), .name2 = vq::num(row, 11)};
    army.marchType = stateOf(vq::num(row, 13), army);
    if (army.marchType == ARMY_TYPE::RALLYING || army.marchType == ARMY_TYPE::KING_BATTLE_RALLY) {
        army.pEnd = army.pStart;
        army.tEnd = std::exchange(army.tStart, vq::num(row, formed));
    }
    return army;
}

}  // namespace

void MarchMgr::syncData(const Record& heart)
{
    if (read(heart)) requestList();
}

bool MarchMgr::read(const Record& record)
{
    const bool counted = vq::has(record, "armyNum") || vq::has(record, "viewNum");
    armyNum = vq::num(record, "armyNum", armyNum);
    viewNum = vq::num(record, "viewNum", viewNum);
    if (vq::has(record, "army")) rebuild(vq::at(record, "army"));
    if (counted) vq::sendMsg<MSG::MARCH_ARMY_NUM_CHANGE>();
    return counted;
}

void MarchMgr::rebuild(const Record& army)
{
    constexpr int rebuilt = 1;
    fieldArmy.clear();
    for (const std::size_t own : {0, 1}) {
        for (const Record& row : vq::at(army, own)) {
            const ArmyInfo info = readArmy(row);
            fieldArmy[info.id] = info;
        }
    }
    armyNum = static_cast<std::int64_t>(vq::at(army, 0).size());
    viewNum = static_cast<std::int64_t>(vq::at(army, 1).size());
    conflict = !vq::at(army, 2).empty();
    vq::sendMsg<MSG::MARCH_MANAGER>({rebuilt, 0});
    vq::sendMsg<MSG::MARCH_ARMY_NUM_CHANGE>();
}

void MarchMgr::requestList()
{
    if (std::exchange(requesting, true)) return;
    vq::sendOperation(5, 8, Record::object(), [this](const Record& reply) {
        requesting = false;
        if (vq::num(reply, "result", -1) == 0) rebuild(vq::at(reply, "army"));
    });
}

std::string MarchMgr::getMarchIcon(ARMY_TYPE state)
{
    return config.dirUI.common + lookOf(state).icon + ".png";
}

std::string MarchMgr::getMarchListType(ARMY_TYPE state)
{
    return vq::lang::getStrByID(lookOf(state).caption);
}
