#pragma once

#include "dataMgr/activity/rankedEventMgr.h"

// The hunt for elite bosses, who come again and again while it lasts.
class BossActivityMgr : public RankedEventMgr
{
public:
    BossActivityMgr();
    void init() override;
    void heartbeat(std::int64_t dt) override;
    std::int64_t getTime() const override;          // until they come next

private:
    std::int64_t sinceRequest = 0;
};

template <> struct vq::ParamOf<MSG::BOSS_ACTIVITY> : vq::Carries<> {};
