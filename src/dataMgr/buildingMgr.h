#pragma once

#include "dataMgr/dataMgr.h"

// The city's buildings.
class BuildingMgr : public DataMgr
{
};
