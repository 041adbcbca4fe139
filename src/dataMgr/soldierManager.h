#pragma once

#include "dataMgr/dataMgr.h"
#include "obj/army.h"
#include "obj/cdBox.h"
#include "playerData/orders.h"

#include <string>

// All soldiers of the player: total = city + wounded + field. Between the server's words it follows what the player does.
class SoldierManager : public DataMgr
{
public:
    void init() override;
    void initData(const Record& reply) override;
    void syncData(const Record& heart) override;

    const Army& getCityArmy() const { return city; }
    const Army& getTotalArmy() const { return total; }
    const Army& getHurtArmy() const { return wounded; }
    const Army& getMarchArmy() const { return field; }

    void soldierTrainFinish(const CdInfo& training);            // its `type` and `number`
    void armyLeave(const Army& army);                           // on a march
    void fireSoldier(int type, std::int64_t number);

    // Healing over time fills a queue. What waits there can't be healed at once as well.
    void initSoldierHealingInfo(const Record& row);             // [seconds left, total, four counts]
    void timedHealStart(const SoldierCounts& counts, std::int64_t seconds);
    void healSoldierFinish(const SoldierCounts& counts);        // healed at once
    void timedHealFinish(const SoldierCounts& counts);          // the queue's time is over
    std::int64_t getHealingSoldierNumber() const { return healing.getSoldierTotalNumber(); }
    std::int64_t getHealingSoldierByType(int type) const { return healing.getSoldierNumberByType(type); }
    std::int64_t getHealableSoldierNum(int type) const;         // wounded and not in the queue

    const ArmyRow* getArmyInfoByType(int type) const { return Army::infoOf(type); }
    std::int64_t getHurtUpLimit() const;                        // wounded soldiers that the hospitals hold
    std::string getTypeName(int type) const;
    std::int64_t getTrainOnceUpLimit() const;                   // what the barracks take at a time
    std::int64_t getCitySoldierLimit() const;                   // what the city holds
    OrderLimit getCurTrainUpLimit(int type) const;

private:
    void read(const Record& record);
    void heal(SoldierCounts counts, bool timed);

    Army total, field, wounded, city, healing;
};

struct HealingCount { int type = 0; std::int64_t number = 0; };
struct SoldierNumNews { bool city = false, total = false, field = false, wounded = false; };
template <> struct vq::ParamOf<MSG::BARRACK_TRAIN> : vq::Carries<> {};
template <> struct vq::ParamOf<MSG::BARRACK_TRAIN_FIN> : vq::Carries<CdNews> {};
template <> struct vq::ParamOf<MSG::HOSPITAL_CHOOSE_SOLDIER> : vq::Carries<HealingCount> {};
template <> struct vq::ParamOf<MSG::HOSPITAL_HEAL_FINISH> : vq::Carries<> {};
template <> struct vq::ParamOf<MSG::HOSPITAL_HURT_REFRESH> : vq::Carries<> {};
template <> struct vq::ParamOf<MSG::SOLDIER_NUM_CHANGE> : vq::Carries<SoldierNumNews> {};
