#pragma once

#include "ui/common/countedText.h"

// Writes the description by which others find the alliance.
class UI_unionDesc : public UI
{
public:
    UI_unionDesc();

private:
    std::optional<CountedText> description;
};
