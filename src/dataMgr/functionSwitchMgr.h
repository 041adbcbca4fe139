#pragma once

#include "dataMgr/dataMgr.h"

// Which features are switched on.
class FunctionSwitchMgr : public DataMgr
{
};
