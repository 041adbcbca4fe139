#pragma once

#include "vq/record.h"

#include <cstdint>
#include <string>

std::string kingdomName(std::int64_t sid);          // one that is gone says so
std::string placeText(const Record& position);      // [kingdom, x, y]: "K:Highmark X:120 Y:300"
