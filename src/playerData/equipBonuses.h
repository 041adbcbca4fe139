#pragma once

#include <cstdint>
#include <vector>

struct Equip;
struct EquipRow;

// What a piece of equipment adds to attributes, in 1/10000.
struct EquipBonus {
    std::int64_t attribute = 0, value = 0;
};
std::vector<EquipBonus> designBonuses(const Equip& equip);     // by its quality

bool isTimed(const EquipRow& design);                           // the piece vanishes one day; it takes no gems

enum class GemBonuses { all, first };                          // of each gem
std::vector<EquipBonus> gemBonuses(const Equip& equip, GemBonuses which = GemBonuses::all);    // socket by socket
