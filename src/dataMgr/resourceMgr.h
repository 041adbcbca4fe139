#pragma once

#include "dataMgr/dataMgr.h"

// Stocks of the six resources.
class ResourceMgr : public DataMgr
{
};
