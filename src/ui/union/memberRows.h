#pragma once

#include "engine/scrolling.h"
#include "obj/alliance/unionRecords.h"

#include <functional>
#include <string>

// Lists the members of an alliance below a heading for each rank.
class MemberRows
{
public:
    struct Form {
        int longestName = 7;
        std::string button;                         // says what can be done with a member; empty: nothing
        std::function<void(engine::Node& button, const Member& member)> bind;
        bool showsPlayer = true;                    // the player's own row; it never has a button
        bool marksNew = false;
    };
    MemberRows(engine::ListView& list, Form form);
    void show(const Members& members);              // in place of those before

private:
    void add(const Member& member, const std::string& rankImage);
    engine::ListView& list;
    Form form;
    engine::Ref<engine::Node> headingRow, memberRow;    // patterns
};
