#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

using IntList = std::vector<std::int64_t>;   // a cell "3|1|4"
