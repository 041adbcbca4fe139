#pragma once

#include "dataMgr/dataMgr.h"

// The ten bonus events.
class GainManager : public DataMgr
{
};
