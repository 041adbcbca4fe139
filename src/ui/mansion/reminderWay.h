#pragma once

#include "ui/ui.h"

struct ReminderState;

// Leads to where the player can do what he is reminded of. What can't be found leaves him where he is.
void goTo(UI& asking, Node& button, const ReminderState& reminder);
