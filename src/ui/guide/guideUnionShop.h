#pragma once

#include "ui/ui.h"

// The shop of the tutorial's alliance: its entries, its only shelf, and the one thing that the player buys there.
class UI_guideUnionShopMain : public UI
{
public:
    UI_guideUnionShopMain();
};

class UI_guideUnionShop : public UI
{
public:
    UI_guideUnionShop();
    void onRemove() override;

private:
    Ref<UI> pop;                                // none: nothing was chosen yet
};

class UI_guideUnionShopPop : public UI
{
public:
    UI_guideUnionShopPop();
};
