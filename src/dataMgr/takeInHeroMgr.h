#pragma once

#include "dataMgr/dataMgr.h"

// Other players' heroes in the player's prison.
class TakeInHeroMgr : public DataMgr
{
};
