#pragma once

#include "ui/ui.h"

// Base of the pages that list the members of the player's alliance by rank, each with a button that does one thing.
class MemberPage : public UI
{
protected:
    struct Differences {
        std::string title;
        int header = 0, button = 0;                 // texts
        bool alsoMyself = false;                    // the player's own row has the button, too
        int longestName = 8;                        // characters
    };
    void openMembers(const Differences& differences);
    virtual void chosen(std::int64_t member, Node& button) = 0;

private:
    void fill();
    Differences page;
    Ref<Node> title, member;                        // row templates
};
