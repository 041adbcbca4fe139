#pragma once

#include <cstdint>
#include <string>

// How every screen writes about an alliance.
std::string unionIcon(std::int64_t icon);           // its picture
std::string memberCount(int members);               // "37/100"
std::string languageName(std::int64_t id);          // of a language without a row: ""
