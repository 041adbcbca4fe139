/*
 * Ties each message number to the type of its parameter at compile time. sendMsg and
 * MsgHandler::listen both look the type up in ParamOf, while the message centre between them
 * passes only an untyped pointer. Sender and receiver therefore agree only because they share this
 * table. Delivery is immediate, so a parameter lives just as long as the sendMsg call, and a
 * receiver that needs it later must copy it.
 */
#pragma once

#include "vq/record.h"

#include <cstdint>
#include <string>

// The numbered messages of the bus and what each carries. 51 is free.
enum class MSG {
    // Only the entries with a number are fixed and the others count on from them, so a name put in
    // the middle shifts those behind it. CD_STARTED = 18 follows CHATINFO_REFUSED at 17 without a
    // gap, and HERO_LV_UP ends the run at 50. The debug log of the message centre prints these
    // numbers.
    RESOURCE_CHANGED = 1, BARRACK_TRAIN, BARRACK_TRAIN_FIN, TRAP_TRAIN, TRAP_TRAIN_FIN, MAIL_CHANGED,
    CHANGE_HURT_SOLDIER, ITEM_CHANGED, MISSION_COLLECT, MISSION_COMPLETE, MISSION_REFRESH, MISSION_DAILY_START,
    MISSION_DAILY_REFRESH, MISSION_DAILY_COMPLETE, MISSION_DAILY_COLLECTED, MISSION_DAILY_QUICKFINISH, CHATINFO_REFUSED,
    CD_STARTED = 18, CD_FINISHED, HOSPITAL_CHOOSE_SOLDIER, HOSPITAL_HEAL_FINISH, HOSPITAL_HURT_REFRESH,
    SOLDIER_NUM_CHANGE, TRAP_MESSAGE, UNION_CHOOSE_ICON, UNION_DATA_PREPARED, CHATINFO_NEW, MAP_ARMY_ATTACK, FRIEND_MGR,
    VIP, PRISON_MGR, FAMOUS_HERO_LIST_UPDATE, UNION_SHOP_STAR_CLICK, UNION_HELP_INFO_CHANGE, EMBASSY, GUIDE_STEP,
    GUIDE_OVER, BIGMAP_BOOKMARK, CLOSE_WINDOW, UNION_RECEIVE_GIFT, ONLINE_GIFT, LV_CHANGED, EXP_CHANGED, POWER_CHANGED,
    HERO_INFO_CHANGE, SKILL_CHANGED, MARCH_MANAGER, MARCH_ARMY_NUM_CHANGE, UNION_JOIN_SUCCESS, HERO_LV_UP,
    COPY_DATA_REQUEST = 52, COPY_NOTIFY, UNION_NOTIFY, CHANGE_CITYNAME, BUF_NOTITY, MAIN_MENU_MANSION_LIGHT,
    PM_CHECK_CHANGE, FAMOUS_HERO_NUM_CHANGE, CD_CHANGED, UPGRADEGIFT_GET, ARMY_CONFLICT, SOURCEUI_CLOSE, SOLO_ACTIVITY,
    KING_BATTLE, TITLE_INFO, CITY_POS_CHANGED, UNION_ACTIVITY, GOLD_SHOP, SIGN_IN, PUSH_CONFIG, KINGDOM_ACTIVITY,
    WORLD_INFO, NOVICE_GIFT, BOSS_ACTIVITY, ITEM_SHOP, SCENE_ANIM_CHANGE, BUILDING_FLAG, HDBOSS_ACTIVITY,
    DEPOSIT_ACTIVITY, CONSUPTION_ACTIVITY, DISCOUNT_ACTIVITY, DISCOUNT_ACTIVITY_BUY, GAIN_ACTIVITY, MONTH_GIFT,
    EQUIPMENT_CHANGE
};

// Declared only, because the parameters hold nothing but pointers to them. A receiver that looks
// inside must include the header named beside it.
struct CdInfo;         // obj/cdBox.h
struct BookMark;       // obj/bookMark.h
struct Prisoner;       // playerData/prisonMgr.h
struct Execution;
struct ServerListRow;  // vq/gameData.h

namespace vq {

// Stands in where a message carries nothing, so that sendMsg always has an object whose address it
// can pass on.
struct NoParam {};
struct ResourceParam { std::string name; std::int64_t num = 0; };
struct ItemParam { std::int64_t sid = 0; std::int64_t num = 0; };
// The pointer is borrowed and null unless the sender sets it. Copying the parameter does not copy
// the CdInfo behind it.
struct CdParam { int cdType = 0; const CdInfo* cdInfo = nullptr; };
struct SoldierChoiceParam { int type = 0; std::int64_t number = 0; };
// Separate flags and not one kind, so a single message can tell of several changes at once.
struct SoldierNumParam { bool city = false, total = false, field = false, wounded = false; };
struct NotifyParam { int msgType = 0; int result = 0; };
// The chat record is held by value, so a copy of this parameter can be kept after the delivery.
struct ChatInfoParam { int type = 0; std::int64_t id = 0; Record chat; };
struct BookmarkParam { int change = 0; int index = 0; const BookMark* bookmark = nullptr; };   // 1 deleted, 2 edited
// Unscoped, so its values turn into the int that CLOSE_WINDOW carries without a cast: sending
// TRAP_WINDOW delivers 2.
enum ClosedWindow : int { SOLDIER_WINDOW = 1, TRAP_WINDOW };     // dismissal of soldiers, of traps
struct MapArmyParam { Record army; bool byClick = false; };       // an army row; byClick: a tap on the map asked for it
struct KingBattleParam { int msgType = 0; int index = 0; };       // 1 king, 2 title at index granted, 3 over, 4 begins, 5 answered
// Both pointers start as null and are borrowed like the one in CdParam; test the one that is used.
struct PrisonParam { int type = 0; const Prisoner* hero = nullptr; const Execution* cd = nullptr; };   // a PrisonMgr::News
struct CityPosParam { const ServerListRow* server = nullptr; int x = 0; int y = 0; bool show = false; };   // show: look there

// The parameter type of a message: one specialisation each; without one a message carries nothing.
template <class Type = NoParam> struct Carries { using type = Type; };
// The fallback for messages without a line below. A specialisation must be seen before the first
// sendMsg or listen for its id, which is why they belong in this header. For example,
// sendMsg<MSG::LV_CHANGED>(5) passes the address of an int, and sendMsg<MSG::SIGN_IN>() that of a
// NoParam.
template <MSG> struct ParamOf { using type = NoParam; };
template <> struct ParamOf<MSG::RESOURCE_CHANGED> { using type = ResourceParam; };
// Only the end of a training carries its countdown; BARRACK_TRAIN and TRAP_TRAIN have no line here
// and so carry nothing.
template <> struct ParamOf<MSG::BARRACK_TRAIN_FIN> { using type = CdParam; };
template <> struct ParamOf<MSG::TRAP_TRAIN_FIN> { using type = CdParam; };
// NotifyParam serves many messages, but the numbers in msgType belong to each of them alone: 1
// means a rebuilt list for MARCH_MANAGER and something else for PUSH_CONFIG.
template <> struct ParamOf<MSG::MAIL_CHANGED> { using type = NotifyParam; };       // 7: unread mail in all
template <> struct ParamOf<MSG::MARCH_MANAGER> { using type = NotifyParam; };      // 1: the list was rebuilt
template <> struct ParamOf<MSG::ITEM_CHANGED> { using type = ItemParam; };
// Listeners should take the full 64 bits. One that takes an int still compiles, as listen only
// checks that the function can be called, and would lose the upper half.
template <> struct ParamOf<MSG::MISSION_COLLECT> { using type = std::int64_t; };  // quest sid
template <> struct ParamOf<MSG::MISSION_COMPLETE> { using type = int; };          // 1 a main quest, 2 a branch
template <> struct ParamOf<MSG::MISSION_REFRESH> { using type = int; };           // 1 main quests, 2 finished ones
template <> struct ParamOf<MSG::MISSION_DAILY_REFRESH> { using type = int; };     // task set, as in the next two
template <> struct ParamOf<MSG::MISSION_DAILY_COMPLETE> { using type = int; };
template <> struct ParamOf<MSG::MISSION_DAILY_COLLECTED> { using type = int; };
// The same type as for the two finished trainings, so one function can hear all of these.
template <> struct ParamOf<MSG::CD_STARTED> { using type = CdParam; };
template <> struct ParamOf<MSG::CD_FINISHED> { using type = CdParam; };
template <> struct ParamOf<MSG::CD_CHANGED> { using type = CdParam; };
template <> struct ParamOf<MSG::HOSPITAL_CHOOSE_SOLDIER> { using type = SoldierChoiceParam; };
template <> struct ParamOf<MSG::SOLDIER_NUM_CHANGE> { using type = SoldierNumParam; };
template <> struct ParamOf<MSG::TRAP_MESSAGE> { using type = int; };              // 1 dismissed, 2 refreshed
template <> struct ParamOf<MSG::UNION_DATA_PREPARED> { using type = int; };       // kind of alliance data
template <> struct ParamOf<MSG::VIP> { using type = int; };                       // 1 level, 2 points, 3 time left
template <> struct ParamOf<MSG::GUIDE_STEP> { using type = int; };
template <> struct ParamOf<MSG::BIGMAP_BOOKMARK> { using type = BookmarkParam; };
// Declared as int and not as the enum, so a listener compares the number with the values of
// ClosedWindow.
template <> struct ParamOf<MSG::CLOSE_WINDOW> { using type = int; };               // a ClosedWindow
template <> struct ParamOf<MSG::UNION_RECEIVE_GIFT> { using type = std::int64_t; };
template <> struct ParamOf<MSG::LV_CHANGED> { using type = int; };
template <> struct ParamOf<MSG::EXP_CHANGED> { using type = std::int64_t; };
template <> struct ParamOf<MSG::POWER_CHANGED> { using type = std::int64_t; };
template <> struct ParamOf<MSG::HERO_LV_UP> { using type = int; };
template <> struct ParamOf<MSG::COPY_NOTIFY> { using type = NotifyParam; };
template <> struct ParamOf<MSG::UNION_NOTIFY> { using type = NotifyParam; };
template <> struct ParamOf<MSG::BUF_NOTITY> { using type = NotifyParam; };
template <> struct ParamOf<MSG::MAP_ARMY_ATTACK> { using type = MapArmyParam; };
template <> struct ParamOf<MSG::KING_BATTLE> { using type = KingBattleParam; };
template <> struct ParamOf<MSG::TITLE_INFO> { using type = NotifyParam; };
template <> struct ParamOf<MSG::PUSH_CONFIG> { using type = NotifyParam; };        // 1 they are there, 2 changes were saved
template <> struct ParamOf<MSG::GOLD_SHOP> { using type = NotifyParam; };
template <> struct ParamOf<MSG::PRISON_MGR> { using type = PrisonParam; };
template <> struct ParamOf<MSG::FAMOUS_HERO_NUM_CHANGE> { using type = std::int64_t; };
template <> struct ParamOf<MSG::CITY_POS_CHANGED> { using type = CityPosParam; };
template <> struct ParamOf<MSG::ITEM_SHOP> { using type = int; };
template <> struct ParamOf<MSG::SCENE_ANIM_CHANGE> { using type = int; };
template <> struct ParamOf<MSG::DISCOUNT_ACTIVITY> { using type = int; };
// For a plain type, sendMsg without an argument delivers its zero value, here false.
template <> struct ParamOf<MSG::BUILDING_FLAG> { using type = bool; };

}  // namespace vq
