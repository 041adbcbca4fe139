#pragma once

#include "playerData/battleFilm.h"
#include "ui/ui.h"

#include <functional>

// A battle as its film tells it: squad after squad marches to the middle, strikes, and falls or stays. Whoever opens the
// screen closes it.
class UI_battle : public UI
{
public:
    // Called once: at the film's end, or when the player skips it.
    using EndCallback = std::function<void(const BattleSide& attackerInfo, const BattleSide& defenderInfo, UI_battle& battle)>;

    // `group` of the campaign chooses the battlefield; `reply` has the `film`, and `win` 0 when the attacker won.
    UI_battle(std::int64_t group, const Record& reply, EndCallback endCallback = {});
};
