#pragma once

#include "dataMgr/dataMgr.h"

// The player's hero.
class Hero : public DataMgr
{
};
