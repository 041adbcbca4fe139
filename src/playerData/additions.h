#pragma once

#include "vq/common.h"

#include <cstdint>
#include <string>

// Arithmetic of bonuses: whole additions in units of 1/10000, so that 2500 means 25 % more.
constexpr std::int64_t additionUnit = 10000;

// Time that a speed bonus leaves, rounded down. However large the malus, some speed remains.
std::int64_t hastened(std::int64_t seconds, std::int64_t addition);

// An amount with its bonus, rounded down once. A malus takes all of it at most.
std::int64_t raised(std::int64_t amount, std::int64_t addition);
// The bonus part alone.
std::int64_t bonusOf(std::int64_t amount, std::int64_t addition);
// The same as raised(), a half or more rounding up.
std::int64_t raisedToNearest(std::int64_t amount, std::int64_t addition);

// A bonus of an attribute as players read it: "+2.5%", or the marches that it adds.
std::string bonusText(std::int64_t attribute, std::int64_t bonus, vq::common::Plus plus);
