#pragma once

#include "ui/common/memberPage.h"

// The members of the player's alliance; each can be looked up, written to, promoted or expelled.
class UI_memberList : public MemberPage
{
public:
    UI_memberList();

private:
    void chosen(std::int64_t member, Node& button) override;
};
