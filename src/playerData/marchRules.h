#pragma once

#include "obj/army.h"

#include <array>
#include <cstdint>
#include <span>

// Seconds that an army needs for a way. `paces`: seconds per unit of distance by soldier type, 0 for those that stay; the
// slowest sets the pace.
std::int64_t marchSeconds(const std::array<std::int64_t, 4>& paces, double across, double down);

// How far a way, a wait or a work has come. Without a length it is over, and of nothing all is done.
struct Progress {
    double share = 1;                               // of the time, 0 to 1
    std::int64_t done = 0;                          // whole units of the amount
    double doneShare = 1;
    double next = 0;                                // of the way to the next unit
};
Progress progressAt(std::int64_t now, std::int64_t start, std::int64_t end, std::int64_t amount = 0);

// Amounts with one limit for all together: sets one of them, and the others give way in proportion where it has no room.
// What rounding leaves goes to those of them that still have something, or, with `fills`, to all that had something: then
// the limit is reached exactly.
void changeShare(std::span<std::int64_t> amounts, std::size_t changed, std::int64_t number, std::int64_t limit, bool fills);

// How many soldiers of each type (1 to 4) join a march: never more than there are, nor than a march may have.
class SoldierChoice
{
public:
    SoldierChoice(const Army& city, std::int64_t limit);

    std::int64_t limit() const { return most; }
    std::int64_t mostOf(int type) const { return there[index(type)]; }      // of a type alone
    std::int64_t operator[](int type) const { return chosen[index(type)]; }
    std::int64_t total() const;
    Army army() const { return Army(chosen); }
    bool empty() const { return total() == 0; }

    void choose(int type, std::int64_t number);     // when the march is full the other types give way in proportion
    void chooseAll();                               // fills the march from the first type on
    void clear() { chosen = {}; }

private:
    static std::size_t index(int type) { return static_cast<std::size_t>(type - 1); }
    const std::int64_t most;
    SoldierCounts there{}, chosen{};
};
