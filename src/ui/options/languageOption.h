#pragma once

#include "ui/common/languagePage.h"

// The game's language. A new one starts the game anew.
class UI_languageOption : public LanguagePage
{
public:
    UI_languageOption();

private:
    void choose(int id) override;
};
