#pragma once

#include "dataMgr/activity/eventMgr.h"

// The king battle for the fortress.
class FortressMgr : public EventMgr
{
};
