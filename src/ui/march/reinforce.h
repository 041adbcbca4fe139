#pragma once

#include "ui/ui.h"

// Soldiers for an ally's city: only where an embassy stands to host them. `tapped` shows that the server is asked.
void reinforceLord(UI& asking, Node* tapped, std::int64_t lord);
