#pragma once

#include "ui/ui.h"

class UI_languageOption : public UI
{
public:
    UI_languageOption();

private:
    void choose(int id, const std::string& name);
};
