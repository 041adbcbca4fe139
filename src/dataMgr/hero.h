#pragma once

#include "dataMgr/dataMgr.h"

#include <map>
#include <optional>
#include <string>

struct HeroRow;

// The player's hero: state, talents, and what he adds to every attribute.
class Hero : public DataMgr
{
public:
    enum State { FREE, CAUGHT, SLAIN, LOST };           // SLAIN can still be revived

    struct CaughtInfo {
        std::string captor, captorUnion;                // alliance's short name, empty: none
        std::optional<std::int64_t> leftTime;           // seconds until he is free
        std::int64_t kingdom = 0;                       // where the prison stands
        int x = 0, y = 0;
    };
    struct BaseInfo {
        std::int64_t sid = 0;                           // 0: no hero
        std::string name;
        int state = FREE;
        std::int64_t armyID = 0;                        // the march he is away with, 0 none
        std::int64_t id = 0;
        std::string img;
        CaughtInfo caughtInfo;
        std::int64_t reliveLeftTime = 0;                // seconds in which he can be revived
    };

    void init() override;
    void initData(const Record& reply) override;
    void syncData(const Record& heart) override;
    void heartbeat(std::int64_t dt) override;

    const BaseInfo& getBaseInfo() const { return baseInfo; }
    const HeroRow* getConstInfo() const;
    const std::map<std::int64_t, int>& getSkillList() const { return skillList; }    // levels by talent
    void setSkillList(std::map<std::int64_t, int> skills);
    bool isValid() const { return valid; }              // he gives his bonuses
    int getSkillLv(std::int64_t skillSid) const;
    int getSkillPoint() const;                          // not yet spent
    std::int64_t getAttrAddn(std::int64_t attrType) const;

private:
    void read(const Record& record);

    BaseInfo baseInfo;
    std::map<std::int64_t, int> skillList;
    bool valid = false;
    int extSkillPoint = 0;                              // granted beyond those of the player's level
};

template <> struct vq::ParamOf<MSG::HERO_INFO_CHANGE> : vq::Carries<> {};
template <> struct vq::ParamOf<MSG::SKILL_CHANGED> : vq::Carries<> {};
