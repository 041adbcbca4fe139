#pragma once

#include "vq/record.h"

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

struct BigFightRow;
struct SmallFightRow;

// The records of the alliance model and how they are read from the server's rows.

constexpr int allianceChannel = 16;         // of the operations that ask or change something of an alliance

struct GiftLevel {
    int giftLevel = 0;
    std::int64_t giftCurLvExp = 0;          // gained inside the level
    std::int64_t levelUpExp = 0;            // the whole step; both are 0 at the highest level
};
GiftLevel calcGiftLevel(std::int64_t exp);

// Where a city or an army stands: kingdom and tile.
struct MapPosition {
    int x = 1, y = 1;
    std::int64_t k = 1;
};

// A member of an alliance.
struct Member {
    explicit Member(const Record& row);

    int localID;                            // names this record; a new list brings new ones
    std::int64_t id = 0;
    int rank = 5;                           // 1 to 5, the leader
    std::string name, image, sign;
    MapPosition position;
    std::int64_t kill = 0, power = 0;
    int isNew = 0;                          // 0: the list shows the mark of a new member
};
using Members = std::array<std::vector<Member>, 5>;                        // by rank, from 1
Members parseMemberList(const Record& rows);

// The player's own alliance.
struct UnionBaseInfo : GiftLevel {
    std::int64_t chairmanID = 0;
    int memNum = 0;
    std::string name, chairman, message;
    std::int64_t icon = 0, giftExp = 0, power = 0, kill = 0, funds = 0;
    int joinState = 0;                      // 1: joining needs approval
};

struct MyUnionInfo {
    static constexpr std::int64_t todayUp = 10000;
    std::int64_t contribute = 0;            // what the alliance shop takes
    std::int64_t todayContri = 0;           // earned today, helps up to todayUp
};

// What waits in the alliance; badges all over the game show it.
struct HomePageInfo {
    std::int64_t defense = 0, war = 0, applicant = 0, help = 0, gift = 0, joinAble = 0;
    std::int64_t unionWar = 0;              // war and defense together
    int joinTimes = 0, createTimes = 0, battle = 0;                        // team fights left
};

// A member asks for help on a countdown.
struct HelpRequest {
    std::int64_t id = 0;                    // who asks
    std::string name;
    int type = 0;                           // kind of countdown
    int number = 0, total = 0;              // helps received and possible
    std::int64_t time = 0;
    std::array<std::int64_t, 2> param{};    // building or research, and a number for the text
};
HelpRequest parseHelp(const Record& row);

struct UnionGift {
    std::int64_t id = 0, sid = 0;
    std::int64_t endTime = 0;
    std::string name;                       // of the giver
    int state = 0;                          // 1 unopened

    // Asked when its row is made: a row that stands keeps its button, and the server decides.
    bool claimable(std::int64_t now) const { return state == 1 && endTime > now; }
};
UnionGift parseUnionGift(const Record& row);

// A fight of a few members, and the one of the whole alliance. The creator stands first.
struct SmallFight {
    enum State { WAITING = 1, STARTED };
    std::int64_t id = 0;
    const SmallFightRow* info = nullptr;
    int state = WAITING;
    std::int64_t endTime = 0;
    std::vector<std::int64_t> members;
    bool myFight = false;
    std::int64_t power = 0;
};
struct BigFight {
    std::int64_t id = 0;
    const BigFightRow* info = nullptr;
    std::int64_t endTime = 0;
    std::vector<std::int64_t> members;
    std::int64_t power = 0;
};
std::optional<SmallFight> parseSmallFight(const Record& row);
std::optional<BigFight> parseBigFight(const Record& row);

// --- other alliances and players, as lists of them show them
struct UnionInfo : GiftLevel {
    std::int64_t id = 0;
    int number = 0;                         // members
    std::string name, chairman, notice, announce;
    std::int64_t icon = 0, power = 0, kill = 0;
    int join = 0;                           // 1: needs approval
    int language = 0;
    int hasApply = 0;                       // 1: the player has applied
    int index = 0;                          // place in a pager
};
UnionInfo parseUnionInfo(const Record& row);

struct PlayerInfo {
    std::int64_t id = 0;
    int rank = 0;
    std::string name, icon, sign;
    int x = 0, y = 0;
    std::int64_t kill = 0, power = 0;
};
PlayerInfo parsePlayerInfo(const Record& row);

struct UnionDetailInfo {
    std::int64_t kingTime = 0, killArmy = 0, killedArmy = 0, destroyTrap = 0, destroyCity = 0, battleWin = 0;
    std::int64_t battleFail = 0, captureHero = 0, killHero = 0, saveHero = 0, killedHero = 0, helpNum = 0;
    std::int64_t requestHelp = 0, openGift = 0, battleTimes = 0;
    std::string killArmyRate, winRate, helpRate;                           // "0.75"; without anything to divide by "0"
};
UnionDetailInfo parseUnionDetailInfo(const Record& row);

bool needsApproval(std::int64_t flags);     // to join
