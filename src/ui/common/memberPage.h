#pragma once

#include "ui/common/memberRows.h"
#include "ui/ui.h"

// Base of the pages that list the members of the player's alliance by rank, each with a button that does one thing.
class MemberPage : public UI
{
protected:
    using Myself = MemberRows::Myself;
    void openMembers(const std::string& title, int header, MemberRows::Form form);     // `header`: a text above the list
    void openMembers(const std::string& layout, const std::string& title, MemberRows::Form form);   // with ListView_members
    virtual void chosen(std::int64_t member, Node& button) = 0;

private:
    std::optional<MemberRows> rows;
};
