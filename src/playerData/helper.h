#pragma once

#include <cstdint>

struct BuildingRecord;

// Sums the bonuses of every source into real times, loads, outputs and limits. Times are in seconds, bonuses in 1/10000,
// soldier types run from 1 to 4. The server decides; these are the values to show and to check before asking it.
class Helper
{
public:
    void init() {}

    std::int64_t getAttrAddn(std::int64_t id) const;                    // all sources, running events included
    std::int64_t getAttrAddn(std::int64_t id, unsigned filter) const;   // those of globalData::ADDNFILTER

    std::int64_t getFreeCD() const;                                     // seconds that VIP finishes for nothing
    std::int64_t getBuildRealCD(std::int64_t t) const;
    std::int64_t getResearchRealCD(std::int64_t t) const;
    std::int64_t getSoldierTrainTime(std::int64_t t) const;
    std::int64_t getTrapTrainTime(std::int64_t t) const;
    std::int64_t getMarchTime(std::int64_t t, int type, bool withHero = true) const;       // withHero: he marches along
    std::int64_t getResourceTransTime(std::int64_t t, int type) const;
    std::int64_t getLoadedByType(std::int64_t load, int type, bool withHero = true) const;

    // Resources that the city produces: 1 silver, 2 food, 3 wood, 4 rock, 5 mine.
    std::int64_t getResOutput(int index, bool addOnly = false) const;   // an hour; or only what the bonuses add
    std::int64_t getResOutput(int index, bool addOnly, unsigned filter) const;
    std::int64_t getVIPAddRes(int index) const;
    std::int64_t getResearchAddRes(int index) const;
    std::int64_t getHeroAddRes(int index) const;
    std::int64_t getItemBufAddRes(int index) const;
    std::int64_t getResCapacity(int index) const;

    std::int64_t getNumPerTroop() const;                                // soldiers of a march
    double getTroopNum() const;                                         // marches, not rounded
};
