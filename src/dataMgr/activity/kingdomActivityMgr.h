#pragma once

#include "dataMgr/activity/eventMgr.h"
#include "playerData/globalData.h"
#include "vq/msgCenter.h"

// The war between two kingdoms.
struct KingdomActivity {
    globalData::ACTIVITY_STATUS status = globalData::ACTIVITY_STATUS::NOT_OPEN;
    std::int64_t serverID = 0;                                  // the kingdom that the player's own fights
};

template <> struct vq::ParamOf<MSG::KINGDOM_ACTIVITY> : vq::Carries<> {};

class KingdomActivityMgr : public EventMgr
{
public:
    void init() override { activity.reset(); }
    const KingdomActivity* getActivity() const { return activity ? &*activity : nullptr; }   // none: no war is known of
    void setActivity(std::optional<KingdomActivity> news)
    {
        activity = news;
        vq::sendMsg<MSG::KINGDOM_ACTIVITY>();
    }

private:
    std::optional<KingdomActivity> activity;
};
