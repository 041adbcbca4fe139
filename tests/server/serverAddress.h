#pragma once

#include <string>

class GameServer;

// Resource files for a client whose kingdoms, of all channels, and update host all are this server.
void shipServerAddress(const GameServer& server, const std::string& folder);
