#pragma once

#include "vq/record.h"

#include <algorithm>
#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <utility>
#include <vector>

struct ItemRow;

namespace standIn {

// What the stand-in server knows about its player, as a login tells it, and what has changed since the last reply. All
// features work on it.
class CityRecord
{
public:
    Record login;
    Record changes = Record::object();              // the next heart
    std::function<std::int64_t()> clock;            // server time in whole seconds
    std::int64_t now() const { return clock(); }

    void set(const std::string& field, Record value);           // and tells the client
    void add(const std::string& field, std::int64_t by) { set(field, std::max<std::int64_t>(stock(field) + by, 0)); }
    std::int64_t stock(const std::string& field) const { return vq::num(login, field); }     // "gold", "food", ...

    std::int64_t owned(std::int64_t item) const;
    void changeItem(std::int64_t item, std::int64_t by);
    int takeItem(const ItemRow& item, std::int64_t gold);       // one piece or its price; the refusal, 0: none
    bool payGold(std::int64_t price);                           // false: too few diamonds, and nothing is taken
    bool pay(const std::vector<std::int64_t>& costs);           // silver to mine of a cost list, all or nothing
    // As a finish at once counts: what is missing of `costs`, the time and `extra` are paid in diamonds.
    bool payNow(const std::vector<std::int64_t>& costs, std::int64_t seconds, std::int64_t extra = 0);
    void earn(std::int64_t exp, std::int64_t power);            // a level more when there is enough

    Record* building(int area, std::int64_t plot);              // [kind, level, plot]; none: nullptr
    bool learned(std::int64_t research) const;                  // at this level or a higher one; -1 always is
    std::int64_t highest(std::int64_t kind, std::int64_t except = 0) const;     // level of the best building of a kind but that
                                                                // on a plot; none: 0

    struct Bonus { std::int64_t end, attribute, value, total; };
    std::vector<Bonus> bonuses;                                 // of items, for a time
    std::int64_t vipLevel() const { return vq::num(vq::at(login, "vip"), 0); }
    std::int64_t vipLeft() const;                               // seconds; 0: VIP is not active
    std::int64_t vipEnd = 0;                                    // 0: as the record tells

    int language = 3;                                           // of the player; 3: English
    std::map<std::pair<int, int>, std::int64_t> gathered;       // what armies have carried off, by the field's place
    std::int64_t battlesWon = 0;
};

const char* buildingsOf(int area);                              // the field that lists them
inline Record refuse(int result) { return {{"result", result}}; }
inline Record accept() { return {{"result", 0}}; }

// As notice.tab explains them for most operations.
enum Refusal { NO_RESOURCES = 1, NO_DIAMONDS, NOT_ALLOWED, NO_ITEM, BUSY };

}  // namespace standIn
