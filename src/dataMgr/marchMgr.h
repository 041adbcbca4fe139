#pragma once

#include "dataMgr/dataMgr.h"

// The player's armies on the map.
class MarchMgr : public DataMgr
{
};
