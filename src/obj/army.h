#pragma once

#include <array>
#include <cstdint>

struct ArmyRow;

using SoldierCounts = std::array<std::int64_t, 4>;      // by soldier type

// Soldiers of the four types, 1 to 4. What they carry, eat and are worth follows the tier that the player has unlocked.
class Army
{
public:
    Army() = default;
    explicit Army(const SoldierCounts& counts_) : counts(counts_) {}

    const SoldierCounts& getCounts() const { return counts; }
    std::int64_t getSoldierTotalNumber() const;
    std::int64_t getSoldierNumberByType(int type) const;            // another type: 0
    void setSoldier(int type, std::int64_t number);
    void addSoldier(int type, std::int64_t number);                 // may leave less than 0, with a line in the debug log
    void addArmy(const Army& other);
    void subArmy(const Army& other);
    void clear() { counts = {}; }

    std::int64_t getArmyLoaded(bool withHero = true) const;         // what they can carry
    std::int64_t calcMarchTime(int x, int y, bool withHero = true) const;   // seconds from the player's city to that tile
    std::int64_t getCharge() const;                                 // food upkeep
    std::int64_t getPower() const;

    static const ArmyRow* infoOf(int type);                         // at its unlocked tier

private:
    SoldierCounts counts{};
};
