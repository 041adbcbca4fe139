#pragma once

#include "ui/barrack/unitInfo.h"

UnitTexts trapTexts(std::int64_t sid);

// What traps of one kind are good for; dismisses some of them.
class UI_trapInfo : public UnitInfoPopup
{
public:
    explicit UI_trapInfo(std::int64_t sid);
};
