#pragma once

#include "vq/tables/cells.h"

// Resources, items, equipment, shops and rewards.

struct ItemRow {
    std::int64_t sid = 0;
    std::string name, desc;
    int type = 0;                          // shop category: 1 to 5; 2 resources, 3 speed-ups
    int itemType = 0;
    int funStyle = 0;                      // effect
    int isUsed = 0;                        // 1 usable, 0 only bought
    std::int64_t sale = 0;                 // diamonds
    std::int64_t societySale = 0;          // alliance-shop price
    IntList parmeter1, parmeter2;          // by effect: resource and amount, items and counts
    int parmeter4 = 0;                     // sort key of march speed-ups
};

struct GemRow {
    std::int64_t sid = 0;
    std::string name;
    int type = 0, level = 0;
    IntList key, value;                    // attributes and their bonuses
};

struct EquipRow {
    std::int64_t sid = 0;
    std::string name, desc;
    int type = 0;                          // 1 weapon, 2 head, 3 chest, 4 accessory, 5 foot
    IntList subType;
    int mustLv = 0;
    std::int64_t cost = 0;                 // silver
    std::int64_t cd = 0;                   // forging seconds
    IntList matrial;                       // material types, repeats allowed; -1: cannot be forged
    int type1 = 0, type2 = 0, type3 = 0, type4 = 0;   // attributes; -1: none
    IntList value1, value2, value3, value4;           // bonus by quality
    std::int64_t exp = 0;
    IntList showTime, overTime;            // year, month, day; {0}: always
};
struct EquipMaterialRow {                  // sid = type x 1000 + level + 1
    std::int64_t sid = 0;
    int type = 0, level = 0;
    std::string name, desc;
};
struct EquipOddsRow { int level = 0; std::int64_t weight = 0; };

struct ResInfoRow {
    std::int64_t sid = 0;
    std::string code, name, build, image, imageBig;
};
struct ResourcesRow {                      // resource fields of the map
    std::int64_t sid = 0;
    std::string name, desc;
    int growth = 0;                        // 0 diamonds, 1 silver, 2 food, 3 wood, 4 rock, 5 mine
    int pickupRate = 0;                    // load per unit gathered
};

struct RewardsRow {
    std::int64_t sid = 0;
    IntList item, num;                     // -1: empty slot
    IntList resource;                      // amounts by `resInfo` sid
};

struct ShopIDRow { std::int64_t normalSid = 0, societyNormalSid = 0, societySpecialSid = 0; };   // -1 fills up

struct RechargeRow {
    std::int64_t sid = 0;
    std::string name, desc, productID;
    double money = 0;                      // 1/100 dollar; 201, the monthly card, in dollars
    int rechargeType = 0;                  // 2: sold in the diamond shop
};

struct UiBufManagerRow {
    std::int64_t sid = 0, id = 0;
    std::string name, desc, hint;
    int position = 0;                      // source of the time: 0 item bonus, 1 countdown, 2 special bonus
    int attrID = 0, cdType = 0;
    int salePos = 0;                       // 0 item shop, 1 alliance shop
};
