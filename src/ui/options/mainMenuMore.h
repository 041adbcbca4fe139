#pragma once

#include "ui/ui.h"

// The list behind the menu bar's last button: options, notifications, gift codes, language, help and forum.
class UI_mainMenuMore : public UI
{
public:
    UI_mainMenuMore();
};

class UI_contactGM : public UI
{
public:
    UI_contactGM();
};
