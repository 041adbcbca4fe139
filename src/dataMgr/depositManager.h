#pragma once

#include "dataMgr/dataMgr.h"

// The recharge event.
class DepositManager : public DataMgr
{
};
