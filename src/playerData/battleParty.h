#pragma once

#include "vq/record.h"

#include <array>
#include <cstdint>
#include <string>

// One side of a battle, as the report tells it.
struct BattleParty {
    explicit BattleParty(const Record& side);

    std::string fullName() const;                   // with the alliance
    std::int64_t lost() const;                      // soldiers; traps apart
    std::int64_t left() const;

    std::string name, alliance;
    std::int64_t head = 0, id = 0;
    Record position;                                // [kingdom, x, y]
    std::int64_t powerLoss = 0;
    std::array<std::int64_t, 4> lostByType{}, leftByType{};
    std::int64_t trapsLost = 0;
    std::int64_t troops = 0, wounded = 0, traps = 0;
    Record hero;                                    // [name, level, experience]; nobody: anything else
    Record own;                                     // the viewer's part: [soldiers, survivors], or empty
};
