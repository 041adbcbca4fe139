#pragma once

#include "dataMgr/dataMgr.h"

// Timed bonuses of items and battles.
class BufManager : public DataMgr
{
};
