#pragma once

#include "ui/ui.h"

// One quest: what it wants and gives, and the way there.
class UI_questDetail : public UI
{
public:
    explicit UI_questDetail(std::int64_t quest);

private:
    std::int64_t sid;
};
