#pragma once

#include "dataMgr/dataMgr.h"

struct VipRow;

// VIP level and points. The privileges count while the activation time runs.
class VipStatus : public DataMgr
{
public:
    void init() override;
    void initData(const Record& reply) override;
    void syncData(const Record& heart) override;
    void heartbeat(std::int64_t dt) override;

    int getLv() const { return lv; }
    void setLv(int lv);
    std::int64_t getPoints() const { return points; }
    void setPoints(std::int64_t points);
    void addPoints(std::int64_t more);              // may raise the level
    std::int64_t getCD() const { return cd; }       // seconds of activation left
    void setCD(std::int64_t seconds);
    bool isActive() const { return cd > 0; }
    int getStreakDay() const { return streakDay; }  // days with a login in a row
    const VipRow* getVipInfo() const;
    std::int64_t getAttrAddn(std::int64_t attribute) const;     // also while not active

private:
    int lv = 1;
    std::int64_t points = 0;
    std::int64_t cd = 0;
    int streakDay = 0;
};

enum class VipNews { LEVEL = 1, POINTS, TIME };
template <> struct vq::ParamOf<MSG::VIP> : vq::Carries<VipNews> {};
