#pragma once

#include "vq/tables/cells.h"

// Heroes, talents, attributes, VIP.

struct AttrRow { std::int64_t sid = 0; std::string name, desc; };        // `desc` is the shown name
struct BufShowRow { std::string name; IntList attrs; };

struct HeroRow {
    std::int64_t sid = 0;
    int sex = 0;
    std::string name, desc;
    int land = 0;                          // language id
    int soleFlag = 0;                      // 1: famous hero
    std::int64_t highPrice = 0, lowPrice = 0;   // direct price, least bid
    IntList flair, flairLv;                // special skills and the player levels that open them
};
struct HeroLvRow { int level = 0; std::int64_t exp = 0, point = 0; int dit = 0; };

struct SkillRow {
    std::int64_t sid = 0;
    std::string name, note;
    int maxLv = 0;
    int type1 = 0, type2 = 0;              // attributes; -1: none
    IntList value1, value2;                // bonus by level
    IntList lastSid, lastLv;               // one of these talents is needed; {-1}: none
};
struct SpSkillRow {
    std::int64_t sid = 0;
    std::string name, desc, img;
    int type1 = 0, type2 = 0, type3 = 0;
    std::int64_t value1 = 0, value2 = 0, value3 = 0;
};

struct KingTitleRow { std::int64_t sid = 0; std::string name; IntList attrs, value; };

struct VipRow {
    int level = 0;
    std::int64_t points = 0;
    int award1 = 0;                        // seconds finished for free
    IntList award2, award3, award4, award5, award6;   // attribute, bonus; {0, 0}: none
    std::string award7;                    // a privilege in words; empty: none
    int award8 = 0, award9 = 0, award10 = 0;
    IntList award11, award12;
    int award13 = 0, award14 = 0, award15 = 0;        // 1: granted
    IntList award16, award17, award18;
    int award19 = 0;

    struct Bonus { int column = 0; std::int64_t attribute = 0, value = 0; };
    std::vector<Bonus> bonuses() const;    // of all {attribute, bonus} columns, without the empty ones
};
