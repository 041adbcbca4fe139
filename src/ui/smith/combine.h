#pragma once

#include "ui/smith/goodsPage.h"

// Makes one better gem or material of four equal ones.
class UI_combine : public GoodsPage
{
public:
    explicit UI_combine(Goods kind = Goods::GEMS);

protected:
    void refresh() override;
    void tapped(std::int64_t sid) override { choose(goodOf(sid)); }

private:
    void choose(const Good& good);                  // none: everything is cleared
    void combine();

    Good chosen;
    vq::OneRequest order;
    Ref<engine::Image> shine;                       // on the button that combines
};
