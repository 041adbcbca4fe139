#pragma once

#include <cstdint>

namespace standIn {

// Who lives on the map besides the player.
struct Lord {
    const char* name;
    std::int64_t alliance;                          // 0: none
    const char* tag;
};
inline constexpr Lord lords[] = {{"Mara", 7, "IRON"}, {"Osric", 0, ""}, {"Thessaly", 7, "IRON"}, {"Gunnar", 8, "FANG"}, {"Petra", 0, ""},
                                 {"Ruarc", 8, "FANG"}, {"Sunniva", 9, "DAWN"}, {"Aldous", 0, ""}, {"Nerys", 9, "DAWN"}, {"Corin", 0, ""}};

}  // namespace standIn
