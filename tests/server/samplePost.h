#pragma once

#include "server/battle.h"

#include <string>
#include <utility>
#include <vector>

namespace standIn {

// One mail of every kind, some in several variants: the last one is the newest.
std::vector<std::pair<Post::Box, Post::Mail>> sampleMails(World& world, std::int64_t now);
std::vector<Post::Mail> neighboursLetters(World& world);

// --- reports
struct BossFight { std::int64_t sid, full, before, after, kingdom, x, y; };
constexpr std::int64_t bossFood(std::int64_t life) { return life / 100; }     // what an attack on a boss brings
Post::Mail bossFight(const BossFight& fight);
Post::Mail scouted(World& world, const Host& target, std::int64_t level);
Post::Mail foundNothing();                                      // of scouts
Post::Mail gathered(std::int64_t resource, std::int64_t amount, std::int64_t kingdom, int x, int y);
Post::Mail firstAlliance(std::int64_t diamonds);                // has brought them

}  // namespace standIn
