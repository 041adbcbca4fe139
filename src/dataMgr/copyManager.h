#pragma once

#include "dataMgr/dataMgr.h"

// The campaign.
class CopyManager : public DataMgr
{
};
