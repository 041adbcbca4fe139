#pragma once

#include "ui/ui.h"

// The way to everything about the alliance's shop.
class UI_unionShopMain : public UI
{
public:
    UI_unionShopMain();
};
