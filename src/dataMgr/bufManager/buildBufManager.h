#pragma once

#include "dataMgr/dataMgr.h"

// Bonuses of building levels.
class BuildBufManager : public DataMgr
{
};
