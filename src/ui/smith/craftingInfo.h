#pragma once

#include "ui/ui.h"

// Explains the colours of the six qualities.
class UI_craftingInfo : public UI
{
public:
    UI_craftingInfo();
};
