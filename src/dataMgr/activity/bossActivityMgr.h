#pragma once

#include "dataMgr/activity/eventMgr.h"
#include "vq/msg.h"

// The elite boss event.
class BossActivityMgr : public EventMgr
{
};

template <> struct vq::ParamOf<MSG::BOSS_ACTIVITY> : vq::Carries<> {};
