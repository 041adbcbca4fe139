#pragma once

#include "dataMgr/dataMgr.h"

// The solo score event.
class SoloActivityMgr : public DataMgr
{
};
