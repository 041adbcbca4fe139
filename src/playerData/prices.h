#pragma once

#include <cstdint>

// Diamonds for what is missing, bought at once: by bands, the dearest one as often as needed.
enum class Missing { TIME = 1, SILVER, FOOD, WOOD, ROCK, MINE };   // from SILVER on the positions of a cost list

std::int64_t diamondPrice(Missing kind, std::int64_t amount);
