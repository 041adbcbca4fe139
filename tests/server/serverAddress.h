#pragma once

#include <string>

class GameServer;

// Writes into `folder` the shipped resource files that say where kingdoms and update host are; all of them are this server.
void shipServerAddress(const GameServer& server, const std::string& shippedFolder, const std::string& folder);
