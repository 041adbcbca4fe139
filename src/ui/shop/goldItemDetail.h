#pragma once

#include "ui/ui.h"

#include <cstdint>

// What a limited pack of the diamond mall holds.
class UI_goldItemDetail : public UI
{
public:
    explicit UI_goldItemDetail(std::int64_t sid);
};
