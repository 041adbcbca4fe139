#pragma once

#include "vq/record.h"

#include <cstdint>

struct ItemRow;

enum class ItemEffect { RESOURCE = 1, SPEED_UP = 2, PEACE = 5, FORBID_VIEW = 6, BOX = 8, TELEPORT = 9, BUNDLE = 12, MARCH_SPEED_UP = 13 };

// Why the item is of no use now, as ids of a box's texts. Without a text it may be used.
struct ItemRefusal {
    int title = 0, text = 0;
};
ItemRefusal itemRefusal(const ItemRow& item);

// What the use of an item changes, wherever it was used, as far as the reply says.
void itemUsedFunc(const ItemRow& item, const Record& reply);
void takeItems(const Record& items);            // sid, count, sid, ...: into the bag

std::int64_t itemBlock(std::int64_t sid);       // items of a kind share fifty numbers; the first of them
bool itemCanSold(std::int64_t sid);             // the item shop has it
bool itemCanShow(std::int64_t sid);             // owned or sold
