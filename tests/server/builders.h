#pragma once

#include "vq/gameData.h"
#include "vq/record.h"

#include <optional>

// The stand-in city's builders and its use of items. They take the costs, need the table's time, do one work at a time
// and refuse what the rules forbid.
class Builders
{
public:
    // `city` is the login record, `changes` the next heart.
    Builders(Record& city, Record& changes);

    Record build(const Record& operation, std::int64_t now);       // channel 1
    Record useItem(const Record& operation, std::int64_t now);     // channel 14 type 1
    Record buyItem(const Record& operation);                       // channel 13 type 1
    void putCountdown(Record& login, std::int64_t now) const;

private:
    enum Kind { CONSTRUCTION = 1, UPGRADE, DEMOLITION };
    struct Work {
        Kind kind;
        std::int64_t sid, level;                // the building, and its level afterwards
        int area;
        std::int64_t plot, end, total;
    };

    void readTables();
    Record begin(const Work& work, bool atOnce);
    void finish(const Work& work);
    bool pay(const UpgradeRow& step);
    bool payNow(const UpgradeRow& step);
    void take(const UpgradeRow& step);
    std::int64_t realTime(std::int64_t seconds) const;
    Record* buildingOn(int area, std::int64_t plot);
    std::int64_t stock(const char* resource) const { return vq::num(city, resource); }
    void change(const char* resource, std::int64_t by);
    std::int64_t owned(std::int64_t item) const;
    void changeItem(std::int64_t item, std::int64_t by);

    Record& city;
    Record& changes;
    std::optional<Work> work;
    Table<UpgradeRow> steps;
    Table<ItemRow> items;
    Table<BuildingRow> kinds;
    Table<VipRow> vip;
};
