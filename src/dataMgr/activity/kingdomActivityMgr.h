#pragma once

#include "dataMgr/activity/eventMgr.h"

// The kingdom event.
class KingdomActivityMgr : public EventMgr
{
};
