#pragma once

#include "dataMgr/dataMgr.h"

// What has been learned.
class ResearchMgr : public DataMgr
{
};
