#pragma once

#include "dataMgr/activity/eventMgr.h"

// The elite boss event.
class BossActivityMgr : public EventMgr
{
};
