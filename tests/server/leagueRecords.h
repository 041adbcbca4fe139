#pragma once

#include "server/world.h"

namespace standIn {

// How the server lists alliances and their people.
Record leagueRow(World& world, const League& league, bool applied = false);
Record memberRow(const Lord& lord);
Record memberRows(World& world, std::int64_t league);
Record playerRow(const Lord& lord);                 // somebody from outside

// As notice.tab explains the refusals of an alliance's operations.
enum LeagueRefusal { DONE_ALREADY = 6, NOBODY_THERE, RANK_TOO_LOW, NAME_TAKEN, NO_MEMBER = 12 };

}  // namespace standIn
