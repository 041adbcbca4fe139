#pragma once

#include "dataMgr/activity/eventMgr.h"
#include "vq/msg.h"

// The solo score event.
class SoloActivityMgr : public EventMgr
{
};

template <> struct vq::ParamOf<MSG::SOLO_ACTIVITY> : vq::Carries<> {};
