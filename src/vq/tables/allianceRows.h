#pragma once

#include "vq/tables/cells.h"

// Alliances, events and what their ranks win.

struct AllienceRankRow {                   // what a member of this rank may do: 1 yes
    std::int64_t sid = 0;
    IntList loadList;                      // entries of the management menu
    int language = 0, invite = 0, apply = 0, promote = 0, relegate = 0, kick = 0, transfer = 0, shopBuy = 0;
    int changeInvite = 0, changeName = 0, dissovle = 0, changeDesc = 0, mask = 0, changeIcon = 0, changeColor = 0;
    int receiveGift = 0, exit = 0, changeAnnounce = 0;

    bool may(std::string_view right) const;   // by the column's name
};
struct UnionRankRow { std::int64_t sid = 0; std::string name, image; };  // 5: the leader
struct UnionGiftRow { std::int64_t sid = 0; std::string name; int type = 0; std::int64_t exp = 0; };
struct UnionGiftlvRow { std::int64_t exp = 0; };

struct AllienceEventRow {
    std::int64_t sid = 0;
    IntList points;                        // target scores
    int reward1 = 0, reward2 = 0, reward3 = 0;   // gift ids
    std::int64_t leaderReward = 0;         // `unionActRank` of rank 1
    int type1 = 0, type2 = 0;              // ways of scoring; -1: none
    IntList param1, param2, point1, point2;
};
struct PersonalEventRow {
    std::int64_t sid = 0;
    IntList points;
    IntList reward1, reward2, reward3;     // item, count
    std::int64_t leaderReward = 0;         // `eventRank` of rank 1
    int type1 = 0, type2 = 0;
    IntList param1, param2, point1, point2;
};
struct KingEventRow {
    std::int64_t sid = 0;
    int target1 = 0, target2 = 0, target3 = 0;   // kinds of scoring; -1: none
    IntList type1, type2, type3;           // their parameters
    IntList score1, score2, score3;        // points per parameter
    IntList soloTarget, soloReward1, soloReward2, soloReward3;
    std::int64_t soloRank = 0;
    IntList unionTarget;
    int unionReward1 = 0, unionReward2 = 0, unionReward3 = 0;
    std::int64_t unionRank = 0;
};
struct BossActivityRow {
    std::int64_t sid = 0;
    std::string title, desc;
    IntList equip;
    IntList startTime, endTime;
};

struct GoldRankRow { std::int64_t sid = 0, gold = 0; IntList item; };    // ranks of players
struct GiftRankRow { std::int64_t sid = 0; int award = 0; };             // ranks of alliances: gift ids

struct DailyRow { std::int64_t sid = 0; };                               // row i: day i
struct NoviceGiftRow { std::int64_t sid = 0, gold = 0; };                // -1: diamonds
