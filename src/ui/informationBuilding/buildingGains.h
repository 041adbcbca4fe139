#pragma once

#include <cstdint>
#include <string>
#include <vector>

struct BuildingRow;

// What a kind of building gives, level by level. The one list behind the information page, the tables of levels and the
// upgrade page.
struct BuildingGains {
    enum Form { NUMBER, RATE, HOURS, RATE_OFF };    // RATE_OFF: less is better
    struct Column {
        int caption;
        const char* icon;                           // in the common folder
        Form form = NUMBER;
    };
    struct Level {
        int level;
        std::vector<std::int64_t> values;           // one for each column
    };
    std::vector<Column> columns;
    std::vector<Level> levels;

    const Level* at(int level) const;               // none: nullptr
    static std::string text(std::int64_t value, Form form);
};

BuildingGains gainsOf(const BuildingRow& kind);     // of kinds that give no numbers: empty
