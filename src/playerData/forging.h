#pragma once

#include <array>
#include <cstdint>
#include <vector>

struct EquipRow;

// What the smithy makes of materials. They go by their sids, in the order of its four slots; 0 is none.
using Materials = std::vector<std::int64_t>;

const EquipRow* designOf(const Materials& materials);       // none needs exactly these: nullptr

struct MakeOdds {
    std::array<double, 6> percent{};                        // by quality
    int top = 1;                                            // the best quality that may come out
};
MakeOdds getMakeOdds(const Materials& materials);

// The pieces that the player would use for a design, his best ones first; 0 where he has none left.
Materials materialsFor(const EquipRow& design);
bool canMake(const EquipRow& design);
std::int64_t forgingTime(const EquipRow& design);           // as fast as the player's smithy is

// The catalogue: what is listed below a type and one of its kinds today.
std::vector<const EquipRow*> designsOf(int type, int subType);
