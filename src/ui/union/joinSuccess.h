#pragma once

#include "ui/ui.h"

// Welcomes a new member. The first alliance ever brings diamonds.
class UI_joinSuccess : public UI
{
public:
    UI_joinSuccess(bool first, bool founded);
};
