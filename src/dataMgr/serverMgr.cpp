/*
 * Knows the channel's kingdoms and keeps two sids apart: `home`, whose address getMyServerAddress
 * returns, and `posServer`, where the city stands. initBySDKplatform loads the tables and has to
 * run before the rest, since a sid counts only if the server list has it. getMyServerID then
 * settles on a home, from the settings or by a draw, and the login reply confirms or corrects it.
 * Heartbeats move the city through moveCity, which sends CITY_POS_CHANGED.
 */
#include "dataMgr/serverMgr.h"

#include "engine/log.h"
#include "game.h"
#include "thirdSdk/sdkHelper.h"
#include "vq/gameDataLoader.h"
#include "vq/lang.h"
#include "vq/msgCenter.h"
#include "vq/tables/systemRows.h"
#include "vq/text.h"

#include <algorithm>
#include <utility>
#include <vector>

void ServerMgr::initData(const Record& reply)
{
    // Kingdoms that the list lacks have no address: the home stays the one that answered, and the city stands there.
    if (const std::int64_t sid = vq::num(reply, "serverID"); getServerBySid(sid)) home = sid;
    // A server has answered for the account, so the home no longer counts as drawn and
    // forgetDrawnServer will leave it alone.
    game.services.settings->remove(drawnKey());
    posServer = vq::num(reply, "k");
    if (!getServerBySid(posServer)) posServer = home;
    position = {static_cast<int>(vq::num(reply, "x")), static_cast<int>(vq::num(reply, "y"))};
}

void ServerMgr::syncData(const Record& heart)
{
    if (!vq::has(heart, "x") || !vq::has(heart, "y")) return;
    // "k" takes precedence over "serverID". Without "k" the city's kingdom becomes the home as
    // well.
    const bool elsewhere = vq::has(heart, "k");     // stands in another kingdom, the home stays
    moveCity(static_cast<int>(vq::num(heart, "x")), static_cast<int>(vq::num(heart, "y")),
             vq::num(heart, elsewhere ? "k" : "serverID"), elsewhere, vq::num(heart, "comeback") != 0);
}

void ServerMgr::initBySDKplatform()
{
    grid.clear();
    home = 0;
    position = {};
    // The code comes first because both loaders take it, and settingKey and drawnKey are built
    // from it.
    platformCode = game.sdkHelper->getPlatformCode();
    // The list must be in place before the loop below, which looks up each cell's sid in it.
    game.data.serverList = vq::gameDataLoader::loadServerList(platformCode);
    game.data.serverMap = vq::gameDataLoader::loadServerMap(platformCode);
    for (const ServerMapRow& row : game.data.serverMap) {
        worldSize = {std::max(worldSize.width, row.x), std::max(worldSize.height, row.y)};
        // A cell whose kingdom the list lacks still widens the world but stays off the grid, so
        // getServerByPos finds nothing there.
        if (getServerBySid(row.sid)) grid[{row.x, row.y}] = row.sid;
    }
}

const ServerListRow* ServerMgr::getMyServer() const
{
    return getServerBySid(home);
}

const ServerListRow* ServerMgr::getMyPosServer() const
{
    return getServerBySid(posServer);
}

std::int64_t ServerMgr::getMyServerID()
{
    const ServerListRow* server = getMyServer();
    // A home counts at once unless its status is negative. Next comes the saved sid, if the list
    // has it, and last a draw. If none of them gives a kingdom, `home` stays as it was.
    if (server && server->status >= 0) return home;
    const std::int64_t saved = game.services.settings->number(settingKey()).value_or(0);
    if (getServerBySid(saved)) home = saved;
    else if (const ServerListRow* any = randomServer()) {
        // The mark is set before chooseHome, whose flush then writes both settings together.
        game.services.settings->set(drawnKey(), std::int64_t{1});
        chooseHome(any->sid);
    }
    return home;
}

void ServerMgr::forgetDrawnServer()
{
    // Without the mark the home was picked through setMyServerID, saved before or confirmed by a
    // login, and it is kept.
    if (!game.services.settings->number(drawnKey())) return;
    // The home moves into `full` and leaves 0 behind. With the saved sid removed as well, the next
    // getMyServerID has to draw, and randomServer passes over `full`.
    full = std::exchange(home, 0);
    game.services.settings->remove(settingKey());
    game.services.settings->flush();
}

void ServerMgr::setMyServerID(std::int64_t sid)
{
    if (sid == home) return;
    if (getServerBySid(sid)) {
        game.services.settings->remove(drawnKey());
        chooseHome(sid);
    } else engine::logLine("no kingdom " + std::to_string(sid) + " in the server list");
}

void ServerMgr::chooseHome(std::int64_t sid)
{
    home = sid;
    game.services.settings->set(settingKey(), sid);
    game.services.settings->flush();
}

std::string ServerMgr::getMyServerAddress()
{
    // Called for its effect: it may pick a home, which getMyServer then finds.
    getMyServerID();
    const ServerListRow* server = getMyServer();
    return server ? server->url : std::string();
}

void ServerMgr::moveCity(int x, int y, std::int64_t kingdom, bool onlyPos, bool gotoPos)
{
    // With kingdom 0, the default, or one that the list lacks, the city moves to the tile within
    // the kingdom where it already stands.
    if (getServerBySid(kingdom)) {
        posServer = kingdom;
        if (!onlyPos) setMyServerID(kingdom);
    }
    position = {x, y};
    vq::sendMsg<MSG::CITY_POS_CHANGED>({getMyPosServer(), x, y, gotoPos});
}

const ServerListRow* ServerMgr::getServerBySid(std::int64_t sid) const
{
    // 0 stands for no kingdom and is not looked up.
    return sid ? game.data.serverList.bySid(sid) : nullptr;
}

const ServerListRow* ServerMgr::getServerByName(const std::string& name) const
{
    return game.data.serverList.find([&](const ServerListRow& row) { return row.name == name; });
}

const ServerListRow* ServerMgr::getServerByPos(int kx, int ky) const
{
    const auto cell = grid.find({kx, ky});
    return cell == grid.end() ? nullptr : getServerBySid(cell->second);
}

std::pair<int, int> ServerMgr::getWorldPos(std::int64_t sid) const
{
    // The grid is keyed by cell, so finding a sid means a walk through its values.
    const auto cell = std::ranges::find_if(grid, [=](const auto& each) { return each.second == sid; });
    return cell == grid.end() ? std::pair(0, 0) : cell->first;
}

const ServerListRow* ServerMgr::randomServer() const
{
    std::vector<const ServerListRow*> open;
    for (const ServerListRow& row : game.data.serverList) {
        if (row.status == 0 && row.sid != full) open.push_back(&row);
    }
    // If the full kingdom is the only open one, it is drawn again after all. With `full` at 0 the
    // result is null.
    if (open.empty()) return getServerBySid(full);
    return open[static_cast<std::size_t>(game.random(0, static_cast<int>(open.size()) - 1))];
}

bool ServerMgr::isMyServer(int kx, int ky) const
{
    const ServerListRow* server = getServerByPos(kx, ky);
    return server && server->sid == home;
}

bool ServerMgr::isMyPosServer(int kx, int ky) const
{
    const ServerListRow* server = getServerByPos(kx, ky);
    return server && server->sid == posServer;
}

std::string ServerMgr::getMyCountry() const
{
    const ServerListRow* server = getMyServer();
    return server ? vq::lang::getStrByID(server->country) : std::string();
}

std::string ServerMgr::getCountryByPos(int kx, int ky) const
{
    const ServerListRow* server = getServerByPos(kx, ky);
    return server ? vq::lang::getStrByID(server->country) : std::string();
}

static std::string positionText(const ServerListRow* server, int x, int y, bool bare)
{
    const std::string place = vq::format("K:%s X:%d Y:%d", server ? server->name : std::string(), x, y);
    return bare ? place : vq::format(vq::lang::getStrByID(1905, "%s"), place);
}

std::string ServerMgr::formatMyPosition(bool bare) const
{
    return formatMyServerPosition(position, bare);
}

std::string ServerMgr::formatMyServerPosition(Position place, bool bare) const
{
    return positionText(getMyServer(), place.x, place.y, bare);
}

std::string ServerMgr::formatPosition(const WorldPosition& place, bool bare) const
{
    return positionText(getServerByPos(place.kx, place.ky), place.x, place.y, bare);
}
