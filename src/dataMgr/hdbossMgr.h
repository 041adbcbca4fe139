#pragma once

#include "dataMgr/dataMgr.h"

// The festival boss event.
class HdbossMgr : public DataMgr
{
};
