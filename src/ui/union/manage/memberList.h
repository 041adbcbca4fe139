#pragma once

#include "ui/ui.h"

// The members of the player's alliance; each can be looked up, written to, promoted or expelled.
class UI_memberList : public UI
{
public:
    UI_memberList();
};
