#pragma once

#include "ui/ui.h"

// Ends the membership: the player leaves, or the leader disbands his alliance.
class UI_leaveUnion : public UI
{
public:
    enum Way { LEAVE, DISBAND };
    explicit UI_leaveUnion(Way way);
};
