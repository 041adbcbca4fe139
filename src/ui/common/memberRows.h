#pragma once

#include "engine/scrolling.h"
#include "obj/alliance/unionRecords.h"

#include <functional>

// Lists the members of an alliance below a heading for each rank, each with a button.
class MemberRows
{
public:
    enum class Myself { withButton, withoutButton, hidden };    // the player's own row
    struct Form {
        int button = 0;                             // its text
        int longestName = 8;                        // characters
        Myself myself = Myself::withoutButton;
        bool marksNew = false;
    };
    using Bind = std::function<void(engine::Node& button, const Member& member)>;

    MemberRows(engine::ListView& list, Form form, Bind bind);
    void show(const Members& members);              // in place of those before

private:
    void add(const Member& member, const std::string& rankImage);
    engine::ListView& list;
    Form form;
    Bind bind;
    engine::Ref<engine::Node> headingRow, memberRow;    // patterns
};
