#pragma once

#include "ui/ui.h"

struct EquipRow;

// A design of equipment and what it gives in each quality.
class UI_equipInfo : public UI
{
public:
    explicit UI_equipInfo(const EquipRow& design, int quality = 1);

private:
    void showTile(std::int64_t design, int quality);
};
