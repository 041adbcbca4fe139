#pragma once

#include "dataMgr/dataMgr.h"
#include "obj/armyInfo.h"
#include "vq/httpCmd.h"

#include <map>
#include <set>
#include <string>
#include <vector>

// The armies outside the city that concern the player: his own and those that come at him.
class MarchMgr : public DataMgr
{
public:
    void init() override { *this = {}; }
    void initData(const Record& reply) override;
    void syncData(const Record& heart) override;
    void heartbeat(std::int64_t dt) override;

    bool getConflict() const { return conflict; }               // an enemy army is coming
    std::int64_t getFieldArmyNum() const { return armyNum + viewNum; }
    const std::map<std::int64_t, ArmyInfo>& getFieldArmy() const { return fieldArmy; }     // by id, scouts included
    const ArmyInfo* getArmy(std::int64_t id) const;             // of his own; no longer outside: nullptr
    const ArmyInfo* getEnemyArmyByIndex(int place) const;       // from 1; none: nullptr
    bool canMarch() const;                                      // the castle allows one more march
    bool canScout() const { return viewNum <= scoutingLimit; }
    void requestList();                                         // unless it is already asked for
    void cancelRallyWar(std::int64_t army);                     // a rally of his that still waits
    void hurry(std::int64_t army, std::int64_t arrival);        // an item has shortened its way
    void moved(const Record& reply);                            // the server has sent, turned or called back an army

    static std::string getMarchIcon(globalData::ARMY_TYPE state);
    static std::string getMarchListType(globalData::ARMY_TYPE state);   // its caption

private:
    bool read(const Record& record);                            // true: a count came with it
    void rebuild(const Record& army);                           // [own marches, scouting parties, enemies]
    bool someLegEnded() const;

    static constexpr std::int64_t scoutingLimit = 2;
    std::map<std::int64_t, ArmyInfo> fieldArmy;
    std::vector<ArmyInfo> enemies;
    std::int64_t armyNum = 0, viewNum = 0;
    bool conflict = false;
    vq::OneRequest request;
    std::set<std::int64_t> cancelling;                          // rallies whose end has been asked for
    bool listed = false;                                        // a list came just now: its own heart asks for no other
    std::int64_t sinceCheck = 0;
};

struct MapArmyNews { Record army; bool byClick = false; };       // an army row; byClick: a tap on the map asked for it
template <> struct vq::ParamOf<MSG::MAP_ARMY_ATTACK> : vq::Carries<MapArmyNews> {};
template <> struct vq::ParamOf<MSG::MARCH_MANAGER> : vq::Carries<> {};      // the list was rebuilt
template <> struct vq::ParamOf<MSG::MARCH_ARMY_NUM_CHANGE> : vq::Carries<> {};
template <> struct vq::ParamOf<MSG::ARMY_CONFLICT> : vq::Carries<> {};
