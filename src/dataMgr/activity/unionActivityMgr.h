#pragma once

#include "dataMgr/activity/eventMgr.h"

// The alliance score event.
class UnionActivityMgr : public EventMgr
{
};
