#pragma once

#include "dataMgr/dataMgr.h"

// The king battle for the fortress.
class FortressMgr : public DataMgr
{
};
