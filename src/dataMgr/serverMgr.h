#pragma once

#include "dataMgr/dataMgr.h"

// The channel's kingdoms and where the player's city stands.
class ServerMgr : public DataMgr
{
};
