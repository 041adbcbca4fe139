#pragma once

#include "dataMgr/dataMgr.h"

// Which first purchases were made.
class PayStatus : public DataMgr
{
};
