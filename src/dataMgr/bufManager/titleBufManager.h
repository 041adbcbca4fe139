#pragma once

#include "dataMgr/dataMgr.h"

// Bonuses of the king's title.
class TitleBufManager : public DataMgr
{
};
