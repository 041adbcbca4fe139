#pragma once

#include <cstdint>
#include <string>

struct BlockRow;
struct BuildingRow;
struct UpgradeRow;

struct BuildingRecord {
    std::int64_t sid = 0;                           // its kind
    int lv = 0;
    std::int64_t bsid = 0;                          // its plot
    int bType = 0;                                  // the plot's area: 1 inner city, 2 outer fields
};

// A plot of the city with what stands on it and the rows of the tables that belong to it. A plain value: building screens
// take and keep it; it also works away from the city. The level may rise while a screen is open: update() looks again.
struct Building {
    Building() = default;
    explicit Building(const BuildingRecord& record) { set(record); }
    explicit Building(const BlockRow& plot);        // with what the player has there

    BuildingRecord build;                           // of an empty plot: sid 0 and level 0
    const BlockRow* block = nullptr;
    const BuildingRow* bInfo = nullptr;             // the kind
    const UpgradeRow* upInfo = nullptr;             // the step from the present level
    std::string imgPath;

    bool built() const { return build.sid != 0; }
    const UpgradeRow* nextStep() const;             // to a higher level; none: it stands at its highest
    void set(const BuildingRecord& record);
    void update();
};
