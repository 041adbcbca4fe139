#pragma once

#include "dataMgr/dataMgr.h"

// The tutorial.
class Guide : public DataMgr
{
};
