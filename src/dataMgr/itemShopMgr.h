#pragma once

#include "dataMgr/dataMgr.h"

// The item shop's list.
class ItemShopMgr : public DataMgr
{
};
