#pragma once

#include <string>

// Invites a player to the friends and shows the answer once it comes, whatever is open then. False: he can't be invited,
// and the player is told why.
bool invite(const std::string& name);
