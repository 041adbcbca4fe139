/*
 * Copies each shipped server list into the folder with its local addresses replaced by that of the
 * running server, and writes settings that name the same host.
 */
#include "server/serverAddress.h"

#include "engine/services.h"
#include "server/gameServer.h"
#include "vq/record.h"

#include <filesystem>

namespace fs = std::filesystem;

void shipServerAddress(const GameServer& server, const std::string& shippedFolder, const std::string& folder)
{
    const std::string lists = "/data/serverInfo/", shipped = "http://127.0.0.1:";
    for (const auto& file : fs::directory_iterator(shippedFolder + lists)) {
        std::string list = engine::readWholeFile(file.path().string()).value();
        // The address is replaced up to and including its next slash, as the url ends in one too.
        // The search goes on behind the inserted url, which could otherwise be found again without
        // end.
        for (std::size_t at = 0; (at = list.find(shipped, at)) != std::string::npos; at += server.url().size())
            list.replace(at, list.find('/', at + shipped.size()) + 1 - at, server.url());
        engine::writeFileSafely(folder + lists + file.path().filename().string(), list);
    }
    const std::string host = server.url().substr(0, server.url().size() - 1);
    engine::writeFileSafely(folder + "/data/settings.json", Record{{"updateHost", host}, {"defaultPassword", "secret"}}.dump());
}
