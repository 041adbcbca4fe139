#pragma once

#include "playerData/globalData.h"
#include "ui/march/march.h"

// How long a rally waits for the alliance before it leaves. Then its leader picks his own soldiers.
class UI_rally : public UI
{
public:
    explicit UI_rally(const MarchTarget& target, globalData::MARCH_TYPE type = globalData::MARCH_TYPE::RALLY_CITY);

private:
    void choose(int time);
    int chosen = 1;
};
