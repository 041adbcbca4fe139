#pragma once

#include "dataMgr/dataMgr.h"

// The elite boss event.
class BossActivityMgr : public DataMgr
{
};
