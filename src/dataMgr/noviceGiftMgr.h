#pragma once

#include "dataMgr/dataMgr.h"

// The gifts of a new player's first days.
class NoviceGiftMgr : public DataMgr
{
};
