#pragma once

#include "ui/ui.h"

// The steward's ways to what the player owns, and to the shops.
class UI_manager : public UI
{
public:
    UI_manager();
};
