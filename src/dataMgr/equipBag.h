#pragma once

#include "dataMgr/dataMgr.h"

// Equipment pieces and which of them the hero wears.
class EquipBag : public DataMgr
{
};
