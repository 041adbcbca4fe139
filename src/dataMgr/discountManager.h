#pragma once

#include "dataMgr/dataMgr.h"

// The discount event.
class DiscountManager : public DataMgr
{
};
