#pragma once

#include "dataMgr/dataMgr.h"

// Bonuses that follow from the levels of academy, villas, barracks and hospitals.
class BuildBufManager : public DataMgr
{
public:
    std::int64_t getAttrAddn(std::int64_t id) const;
};
