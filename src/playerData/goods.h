#pragma once

#include <cstdint>
#include <string>
#include <vector>

struct GemRow;

// Gems and forging materials: the items that the smithy works with. Both come in six qualities, and four pieces of one make
// a piece of the next.
enum class Goods { GEMS = 1, MATERIALS };

struct Good {
    std::int64_t sid = 0;                           // 0: neither a gem nor a material
    Goods kind = Goods::GEMS;
    int quality = 0;                                // 1 to 6
    std::string name, picture;

    explicit operator bool() const { return sid != 0; }
};

Good goodOf(std::int64_t sid);
Good betterThan(const Good& good);                  // the next quality; of the best: none
std::vector<Good> ownedGoods(Goods kind);           // the best first, then as the tables list them

const GemRow* gemOf(std::int64_t sid);              // any other item: nullptr
std::string gemBonusText(const GemRow& gem, const std::string& between);    // a line for each attribute: "Attack: +2.5%"
