#pragma once

#include "dataMgr/dataMgr.h"

// The diamond shop's list.
class GoldShopMgr : public DataMgr
{
};
