#pragma once

#include "dataMgr/dataMgr.h"

// The mansion's advisers.
class MansionMgr : public DataMgr
{
};
