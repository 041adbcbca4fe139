/*
 * Declares a screen that does all its work in the constructor.
 */
#pragma once

#include "ui/ui.h"

class UI_logo : public UI
{
public:
    UI_logo();
};
