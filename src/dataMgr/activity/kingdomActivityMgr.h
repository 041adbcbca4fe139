#pragma once

#include "dataMgr/dataMgr.h"

// The kingdom event.
class KingdomActivityMgr : public DataMgr
{
};
