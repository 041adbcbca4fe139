#pragma once

#include "ui/common/renamePage.h"

// A new name for the alliance, against an item or its price.
class UI_unionChangeName : public RenamePage
{
public:
    UI_unionChangeName();

private:
    void rename(const std::string& name) override;
    void send(const std::string& name, std::int64_t price);
    void showName();
};
