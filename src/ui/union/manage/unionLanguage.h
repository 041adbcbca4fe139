#pragma once

#include "ui/common/languagePage.h"

// The language that the alliance speaks.
class UI_unionLanguage : public LanguagePage
{
public:
    UI_unionLanguage();

private:
    void choose(int id) override;
};
