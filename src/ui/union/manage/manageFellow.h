#pragma once

#include "obj/alliance/unionRecords.h"
#include "ui/ui.h"

// What can be done about a member. Only lower ranks can be changed or expelled.
class UI_manageFellow : public UI
{
public:
    explicit UI_manageFellow(const Member& member);

private:
    void askToExpel();
    Member member;
};

class UI_memberPromote : public UI
{
public:
    explicit UI_memberPromote(const Member& member);

private:
    void choose(int rank);
    void confirm();
    Member member;
    int chosen;
};
