#pragma once

#include "ui/ui.h"

struct Member;

// Hands the leadership over to another member.
class UI_transferLeader : public UI
{
public:
    UI_transferLeader();

private:
    void askAbout(const Member& member);
};
