#pragma once

#include "dataMgr/dataMgr.h"

// The reminder lamps of mail and war.
class PostmanAndEnvoyMgr : public DataMgr
{
};
