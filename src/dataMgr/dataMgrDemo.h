#pragma once

#include "dataMgr/dataMgr.h"

// The empty manager: what a new one starts from.
class DataMgrDemo : public DataMgr
{
};
