#pragma once

#include "dataMgr/dataMgr.h"

// The gift for staying online.
class OnlineGift : public DataMgr
{
};
