#pragma once

#include "ui/common/memberPage.h"

// Gives a product of the diamond shop to a member of the player's alliance.
class UI_PresentList : public MemberPage
{
public:
    explicit UI_PresentList(std::string productId);

private:
    void chosen(std::int64_t member, Node& button) override;
    std::string productId;
};
