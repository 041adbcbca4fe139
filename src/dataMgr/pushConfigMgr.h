#pragma once

#include "dataMgr/dataMgr.h"

// Which push notices the player wants.
class PushConfigMgr : public DataMgr
{
};
