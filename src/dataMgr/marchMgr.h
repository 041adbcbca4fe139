#pragma once

#include "dataMgr/dataMgr.h"
#include "dataMgr/serverMgr.h"
#include "playerData/globalData.h"

#include <map>
#include <string>

// An own army in the field. A rally that still gathers tells of the wait: it ends with the departure, at the own city.
struct ArmyInfo {
    std::int64_t id = 0;
    globalData::ARMY_TYPE marchType{};
    ServerMgr::Position pStart, pEnd;                           // of the present leg
    std::int64_t tStart = 0, tEnd = 0;                          // in server time
    std::int64_t name2 = 0;                                     // while it gathers: sid of the resource field
};

// The armies outside the city that concern the player: his own and those that come at him.
class MarchMgr : public DataMgr
{
public:
    void init() override { *this = {}; }
    void initData(const Record& reply) override { read(reply); }
    void syncData(const Record& heart) override;

    bool getConflict() const { return conflict; }               // an enemy army is coming
    std::int64_t getFieldArmyNum() const { return armyNum + viewNum; }
    const std::map<std::int64_t, ArmyInfo>& getFieldArmy() const { return fieldArmy; }     // by id, scouts included
    void requestList();                                         // unless it is already asked for

    static std::string getMarchIcon(globalData::ARMY_TYPE state);
    static std::string getMarchListType(globalData::ARMY_TYPE state);   // its caption

private:
    bool read(const Record& record);                            // true: a count came with it
    void rebuild(const Record& army);                           // [own marches, scouting parties, enemies]
    std::map<std::int64_t, ArmyInfo> fieldArmy;
    std::int64_t armyNum = 0, viewNum = 0;
    bool conflict = false;
    bool requesting = false;
};
