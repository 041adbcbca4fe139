#pragma once

#include "server/post.h"

#include <string>
#include <utility>
#include <vector>

namespace standIn {

// One mail of every kind, some in several variants: the last one is the newest.
std::vector<std::pair<Post::Box, Post::Mail>> sampleMails(World& world, std::int64_t now);
Post::Mail anyLetter(World& world, std::int64_t number);
Post::Mail letterFrom(World& world, const std::string& lord, const std::string& title, const std::string& text);

// --- reports
struct Squad { std::int64_t kind = 0, count = 0; };             // of `army`
struct Host { const Lord& lord; std::vector<Squad> squads; std::int64_t traps = 0; Record hero = Record::array(); };
Post::Mail battle(World& world, const Host& attacker, const Host& defender);    // fights it, and keeps the film

struct BossFight { std::int64_t sid, full, before, after, kingdom, x, y; };
Post::Mail bossFight(const BossFight& fight);
Post::Mail scouted(World& world, const Lord& target, std::int64_t level);
Post::Mail gathered(std::int64_t resource, std::int64_t amount, std::int64_t kingdom, int x, int y);

}  // namespace standIn
