#pragma once

#include "dataMgr/dataMgr.h"

// The traps of the wall.
class TrapManager : public DataMgr
{
};
