#pragma once

#include "ui/ui.h"

#include <cstdint>

// Calls an army of the player back, after a question. One on its way costs a recall item, or the diamonds for it.
// `answered` hears whether it turns.
void recallArmy(UI& asking, std::int64_t army, bool onItsWay, std::function<void(bool turned)> answered);
