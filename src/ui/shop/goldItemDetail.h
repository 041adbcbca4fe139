#pragma once

#include "ui/ui.h"

#include <cstdint>

// What a limited pack of the diamond mall holds.
class UI_goldItemDetail : public UI
{
public:
    explicit UI_goldItemDetail(std::int64_t sid);

private:
    void addRow(const std::string& picture, const std::string& name, std::int64_t count);
    Ref<Node> pattern;
};
