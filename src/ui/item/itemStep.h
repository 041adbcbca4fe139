#pragma once

#include "vq/httpCmd.h"

#include <cstdint>

struct ItemRow;

// What a player does with one piece of an item. It needs no screen:
//     vq::httpCmdSequence.send(ItemStep(item, ItemStep::USE).request([](const Record& reply) { ... }));
struct ItemStep {
    enum Way { USE, BUY_AND_USE, BUY, FREE };       // FREE: a row that is no item; it costs nothing

    ItemStep(const ItemRow& item, Way way);         // at the full price
    static Way useOrBuy(const ItemRow& item);       // USE while the player owns some

    // The request for it. When the server agrees, what it costs is spent and what was bought is in the bag; `done` then
    // applies the effect. Any other result changes nothing.
    vq::HttpCmd request(vq::ReplyFn done = {}) const;

    const ItemRow* item;
    Way way;
    std::int64_t price = 0;                         // diamonds
    bool hint = true;                               // tells the player what has happened
    int channel, type;                              // the operation
    Record fields;

private:
    void settle() const;
};
