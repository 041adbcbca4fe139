#pragma once

#include "ui/ui.h"

// Gives a product of the diamond shop to a member of the player's alliance.
class UI_PresentList : public UI
{
public:
    explicit UI_PresentList(std::string productId);

private:
    void fill();
    std::string productId;
    Ref<Node> title, member;                    // row templates
};
