#pragma once

#include "ui/common/renamePage.h"

// A new name for the player and his city, against an item.
class UI_cityChangeName : public RenamePage
{
public:
    UI_cityChangeName();

private:
    void rename(const std::string& name) override;
};
