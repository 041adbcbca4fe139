#pragma once

#include "ui/ui.h"

#include <set>

// The privileges of the VIP levels, a page for each, and the way to the levels that are still to come.
class UI_vipDetails : public UI
{
public:
    explicit UI_vipDetails(int level);

private:
    void turned();
    void fill(int level);
    void showWay(int level);
    Node& page(int level);

    std::set<int> filled;
};
