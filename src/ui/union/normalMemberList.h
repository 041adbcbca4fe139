#pragma once

#include "obj/alliance/unionRecords.h"
#include "ui/ui.h"

// Who belongs to some alliance.
class UI_normalMemberList : public UI
{
public:
    explicit UI_normalMemberList(const Members& members);
};
