#pragma once

#include "dataMgr/dataMgr.h"

// The gifts for raising the castle, one for each level.
class MansionUpgradeGift : public DataMgr
{
public:
    void init() override { level = last; }
    void initData(const Record& reply) override { level = static_cast<int>(vq::num(reply, "giftC", last)); }

    int getLevel() const { return level; }          // the highest one whose gift was taken; the next gift is that of the next level
    void setLevel(int level_) { level = level_; }
    bool over() const { return level >= last; }
    bool ready() const;                             // the castle has reached the next gift's level

private:
    static constexpr int last = 21;
    int level = last;
};

template <> struct vq::ParamOf<MSG::UPGRADEGIFT_GET> : vq::Carries<> {};
