#pragma once

#include "playerData/forging.h"
#include "vq/record.h"

// What accepted orders change, whatever screen gave them. Items have `itemUsedFunc`.

// The act cost one of an item, or `price` diamonds in its place.
void paidWithItem(std::int64_t item, std::int64_t price);

void goodsCombined(std::int64_t sid);                   // four of a gem or material became one of the next quality
constexpr std::int64_t goodsToCombine = 4;

void forgingBegan(const EquipRow& design, const Materials& used, const Record& reply);
void forgedAtOnce(const EquipRow& design, const Materials& used, const Record& reply);
void wears(int slot, std::int64_t piece);               // 0: nothing any more
