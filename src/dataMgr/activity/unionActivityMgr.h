#pragma once

#include "dataMgr/activity/eventMgr.h"
#include "vq/msg.h"

// The alliance score event.
class UnionActivityMgr : public EventMgr
{
};

template <> struct vq::ParamOf<MSG::UNION_ACTIVITY> : vq::Carries<> {};
