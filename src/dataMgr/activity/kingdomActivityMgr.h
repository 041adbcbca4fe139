/*
 * Adds the opposing kingdom to the ranked event, given only while the status is OPEN, which also
 * implies that `event` is set.
 */
#pragma once

#include "dataMgr/activity/rankedEventMgr.h"

// The war between two kingdoms.
class KingdomActivityMgr : public RankedEventMgr
{
public:
    KingdomActivityMgr();
    std::int64_t enemy() const { return getStatus() == globalData::OPEN_STATUS::OPEN ? event->serverID : 0; }   // 0: peace
};

template <> struct vq::ParamOf<MSG::KINGDOM_ACTIVITY> : vq::Carries<> {};
