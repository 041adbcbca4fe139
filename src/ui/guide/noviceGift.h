#pragma once

#include "ui/ui.h"

// The gift that closes a chapter of the tutorial. Its button goes on with the next one.
class UI_noviceGift : public UI
{
public:
    UI_noviceGift();
};
