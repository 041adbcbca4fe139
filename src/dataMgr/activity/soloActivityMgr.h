#pragma once

#include "dataMgr/activity/rankedEventMgr.h"

// The event in which every player collects points for himself.
class SoloActivityMgr : public RankedEventMgr
{
public:
    SoloActivityMgr();
    void syncData(const Record& heart) override;
};

template <> struct vq::ParamOf<MSG::SOLO_ACTIVITY> : vq::Carries<> {};
