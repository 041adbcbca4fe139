#pragma once

#include "dataMgr/dataMgr.h"

// The prime minister's reminder switches.
class CheckedPMTbl : public DataMgr
{
};
