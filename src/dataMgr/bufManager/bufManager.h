#pragma once

#include "dataMgr/dataMgr.h"

#include <map>
#include <vector>

// A timed bonus from an item or a battle.
struct Buff {
    std::int64_t attrID = 0;        // attribute, or the id of a special bonus
    std::int64_t addn = 0;          // in 1/10000
    std::int64_t endTime = 0;       // server time; it still counts in that second
    std::int64_t total_cd = 0;      // whole length, for progress bars
};

// Timed bonuses: ordinary ones by attribute, special ones (prison, altar, scouting) by an id of their own.
class BufManager : public DataMgr
{
public:
    enum SpecialID { AGRBLE = 1, IMPRISON, KILL_ACK, KILL_DEF, KILL_LIFE, KILL_SPEED, VIEW_DOUBLE = 100 };

    void init() override;
    void initData(const Record& reply) override;
    void syncData(const Record& heart) override;
    void heartbeat(std::int64_t dt) override;

    void addBuff(const Record& buff);                           // `buff` of an item's use: replaces the kinds it names
    std::int64_t getAttrAddn(std::int64_t id) const;
    std::int64_t getSpecialAttrAddn(std::int64_t id) const;     // of an attribute, from the special ones
    std::int64_t getSpAddnBySpID(std::int64_t specialID) const;
    const std::vector<Buff>& getBufByAttrID(std::int64_t id) const;
    const std::vector<Buff>& getSpBufBySpID(std::int64_t specialID) const;

private:
    using Buffs = std::map<std::int64_t, std::vector<Buff>>;
    static Buffs parse(const Record& rows);
    void rebuild(const Record& buff);

    Buffs normal;
    Buffs special;
};

template <> struct vq::ParamOf<MSG::BUF_NOTITY> : vq::Carries<> {};
