#pragma once

#include "dataMgr/activity/eventMgr.h"

// The solo score event.
class SoloActivityMgr : public EventMgr
{
};
