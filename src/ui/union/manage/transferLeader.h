#pragma once

#include "ui/common/memberPage.h"

// Hands the leadership over to another member.
class UI_transferLeader : public MemberPage
{
public:
    UI_transferLeader();

private:
    void chosen(std::int64_t member, Node& button) override;
};
