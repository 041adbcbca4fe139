#pragma once

#include "dataMgr/dataMgr.h"

// The armies outside the city that concern the player: his own and those that come at him.
class MarchMgr : public DataMgr
{
public:
    void init() override;
    void initData(const Record& reply) override { read(reply); }
    void syncData(const Record& heart) override;

    bool getConflict() const { return conflict; }               // an enemy army is coming
    std::int64_t getFieldArmyNum() const { return armyNum + viewNum; }
    void requestList();                                         // unless it is already asked for
    void moved(const Record& reply);                            // the server has sent, turned or called back an army

private:
    bool read(const Record& record);                            // true: a count came with it
    void rebuild(const Record& army);                           // [own marches, scouting parties, enemies]
    std::int64_t armyNum = 0, viewNum = 0;
    bool conflict = false;
    bool requesting = false;
};
