#pragma once

#include <cstdint>
#include <iterator>

namespace standIn {

// Who lives on the map besides the player.
struct Lord {
    const char* name;
    std::int64_t alliance;                          // 0: none
    const char* tag;
};
inline constexpr Lord lords[] = {{"Mara", 7, "IRON"}, {"Osric", 0, ""}, {"Thessaly", 7, "IRON"}, {"Gunnar", 8, "FANG"}, {"Petra", 0, ""},
                                 {"Ruarc", 8, "FANG"}, {"Sunniva", 9, "DAWN"}, {"Aldous", 0, ""}, {"Nerys", 9, "DAWN"}, {"Corin", 0, ""}};
inline constexpr const char* lordsAlliances[] = {"Iron Guard", "Grey Fangs", "Riders of the Dawn"};      // 7, 8, 9

// The same on the map and in his profile.
constexpr const Lord& lordOf(std::int64_t id) { return lords[id % std::ssize(lords)]; }
constexpr std::int64_t levelOf(std::int64_t id) { return 1 + id / 10 % 21; }
constexpr std::int64_t powerOf(std::int64_t id) { return 900 * levelOf(id) * levelOf(id); }
constexpr std::int64_t headOf(std::int64_t id) { return 1001 + id % 12; }

}  // namespace standIn
