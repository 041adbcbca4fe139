#pragma once

#include <cstdint>
#include <vector>

// The seven places of the hero's equipment, counted from 1. Jewellery goes to three of them.
constexpr int lastSlot = 7;

int equipTypeOf(int slot);                              // EquipBag::EquipType; no such place: 0
int equipTypeText(int slot);                            // language id of its name

// The pieces that can go there, by id: the one worn there first, then those that are worn nowhere.
std::vector<std::int64_t> equipsFor(int slot);
