#pragma once

#include "ui/ui.h"

// Soldiers for an ally's city: only where an embassy stands to host them. `tapped` shows that the server is asked.
void reinforceLord(UI& asking, Node* tapped, std::int64_t lord);

// How many soldiers an ally's city can still take, and the way to the march that brings them.
class UI_reinforce : public UI
{
public:
    explicit UI_reinforce(std::int64_t lord);

private:
    void reinforce();
    std::int64_t lord, room = 0;
};
