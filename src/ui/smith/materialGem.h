#pragma once

#include "ui/smith/goodsPage.h"

// The player's gems and materials, to look at.
class UI_material_gem : public GoodsPage
{
public:
    explicit UI_material_gem(Goods kind = Goods::GEMS);

protected:
    void tapped(std::int64_t sid) override;
};
