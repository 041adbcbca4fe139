#pragma once

#include "dataMgr/dataMgr.h"

// The alliance score event.
class UnionActivityMgr : public DataMgr
{
};
