#pragma once

#include "ui/barrack/unitInfo.h"

// What soldiers of one type are good for; dismisses some of those in the city.
class UI_soldierInfo : public UnitInfoPopup
{
public:
    explicit UI_soldierInfo(int type);
};
