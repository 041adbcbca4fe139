#pragma once

#include "dataMgr/equipBag.h"
#include "ui/ui.h"

// A piece that another player's hero wears, with its bonuses.
class UI_othersEquip : public UI
{
public:
    explicit UI_othersEquip(const Equip& equip);
};
