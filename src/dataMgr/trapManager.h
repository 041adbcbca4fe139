#pragma once

#include "dataMgr/dataMgr.h"
#include "obj/cdBox.h"
#include "playerData/orders.h"

#include <map>

struct CdInfo;
struct TrapRow;

// The traps of the wall: every kind of the game's data, most of them 0 times.
class TrapManager : public DataMgr
{
public:
    void init() override;
    void initData(const Record& reply) override { read(reply); }
    void syncData(const Record& heart) override { read(heart); }

    const std::map<std::int64_t, std::int64_t>& getTraps() const { return traps; }     // number by sid
    std::int64_t getTrapNum() const;
    std::int64_t getWallDefense() const { return getTrapNum(); }
    std::int64_t getTrapUpLimit() const;                    // 0 without a wall
    OrderLimit getCurTrainUpLimit(const TrapRow& trap) const;
    void trapTrainFinish(const CdInfo& building);           // its `sid` and `number`
    void fireTrap(std::int64_t sid, std::int64_t number);

private:
    void read(const Record& record);
    std::int64_t* find(std::int64_t sid);                   // an unknown kind: none and a line in the log

    std::map<std::int64_t, std::int64_t> traps;
};

enum class TrapNews { DISMISSED = 1, REFRESHED };
template <> struct vq::ParamOf<MSG::TRAP_MESSAGE> : vq::Carries<TrapNews> {};
template <> struct vq::ParamOf<MSG::TRAP_TRAIN> : vq::Carries<> {};
template <> struct vq::ParamOf<MSG::TRAP_TRAIN_FIN> : vq::Carries<CdNews> {};
