#pragma once

#include "ui/common/memberPage.h"

// Support for a member: resources from the player's market, or soldiers for his city.
class UI_unionSourceHelp : public MemberPage
{
public:
    enum Kind { RESOURCES = 1, SOLDIERS };
    explicit UI_unionSourceHelp(Kind kind);
    explicit UI_unionSourceHelp(const std::string& market);     // resources, under the market's name

private:
    void chosen(std::int64_t member, Node& button) override;
    Kind kind = RESOURCES;
};
