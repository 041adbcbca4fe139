#pragma once

#include "dataMgr/activity/rankedEventMgr.h"

// The event in which the members of an alliance collect points together.
class UnionActivityMgr : public RankedEventMgr
{
public:
    UnionActivityMgr();
};

template <> struct vq::ParamOf<MSG::UNION_ACTIVITY> : vq::Carries<> {};
