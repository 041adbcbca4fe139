#pragma once

#include "dataMgr/dataMgr.h"

// VIP level, points and time.
class VipStatus : public DataMgr
{
};
