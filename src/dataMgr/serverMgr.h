#pragma once

#include "dataMgr/dataMgr.h"

#include <map>
#include <string>
#include <utility>

struct ServerListRow;

// The channel's kingdoms on the world grid; the home kingdom, whose server gets every request that names no other; and
// where the player's city stands, which may be another kingdom for the time of a war.
class ServerMgr : public DataMgr
{
public:
    struct Position {                                           // a tile
        int x = 0, y = 0;
        friend bool operator==(Position, Position) = default;
    };
    struct WorldPosition { int kx = 0, ky = 0, x = 0, y = 0; }; // a tile of the kingdom at a cell of the grid
    struct Size { int width = 1, height = 1; };

    void initData(const Record& reply) override;
    void syncData(const Record& heart) override;
    void initBySDKplatform();                                   // loads the channel's kingdoms; before every login

    const ServerListRow* getMyServer() const;
    const ServerListRow* getMyPosServer() const;
    std::int64_t getMyPosServerID() const { return posServer; }
    std::int64_t getMyServerID();                               // chooses a home kingdom when there is none; 0: no kingdom
    void setMyServerID(std::int64_t sid);                       // an unknown kingdom changes nothing
    void forgetDrawnServer();                                   // it is full: unless the account lives there, draw again
    std::string getMyServerAddress();
    Position getMyPosition() const { return position; }
    void moveCity(int x, int y, std::int64_t kingdom = 0, bool onlyPos = false, bool gotoPos = false);

    const ServerListRow* getServerBySid(std::int64_t sid) const;
    const ServerListRow* getServerByName(const std::string& name) const;
    const ServerListRow* getServerByPos(int kx, int ky) const;
    std::pair<int, int> getWorldPos(std::int64_t sid) const;    // (0, 0): not on the grid
    const ServerListRow* randomServer() const;                  // among the open ones
    Size getWorldSize() const { return worldSize; }
    bool isMyServer(int kx, int ky) const;
    bool isMyPosServer(int kx, int ky) const;
    std::string getMyCountry() const;
    std::string getCountryByPos(int kx, int ky) const;

    // "K:kingdom X:1 Y:2", in a sentence unless `bare`.
    std::string formatMyPosition(bool bare = false) const;
    std::string formatMyServerPosition(Position position, bool bare = false) const;
    std::string formatPosition(const WorldPosition& position, bool bare = false) const;

private:
    std::string settingKey() const { return platformCode + "_serverID"; }
    std::string drawnKey() const { return platformCode + "_serverDrawn"; }   // set until a server knows the account
    void chooseHome(std::int64_t sid);

    std::map<std::pair<int, int>, std::int64_t> grid;           // sids by column and row
    std::string platformCode = "test";
    std::int64_t home = 0, posServer = 0;                       // sids, 0 none
    std::int64_t full = 0;                                      // not to be drawn next
    Position position;
    Size worldSize;
};

struct CityPosNews { const ServerListRow* server = nullptr; int x = 0; int y = 0; bool show = false; };   // show: look there
template <> struct vq::ParamOf<MSG::CITY_POS_CHANGED> : vq::Carries<CityPosNews> {};
