#pragma once

#include "dataMgr/dataMgr.h"

// The spending event.
class ConsumptionManager : public DataMgr
{
};
