#pragma once

#include "dataMgr/dataMgr.h"

// The city's weather.
class SceneAnimMgr : public DataMgr
{
};
