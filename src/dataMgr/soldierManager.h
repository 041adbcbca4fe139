#pragma once

#include "dataMgr/dataMgr.h"

// Soldiers in the city, in the field and in the hospital.
class SoldierManager : public DataMgr
{
};
