#pragma once

#include "vq/tables/cells.h"

// Quests, tutorial, messages, languages and the worlds.

struct QuestsRow {
    std::int64_t sid = 0;
    int type = 0;                          // 1 main, 2-8 branches
    std::string name, text, image;
    int showtype = 0;                      // 1 go to a building, 2 build it on a free plot
    std::int64_t parameter1 = 0;           // building kind
    IntList reward;                        // `rewards` sids
};

struct GuideRow {
    int step = 0;
    int type = 0;                          // 1 dialogue, 2 tap anywhere, 3 pointer, 4 tap on a city plot
    int setpFinish = 0;                    // -1 next row in the same screen, 0 by itself, 1 the owning screen, else save point
    int id = 0;                            // language id
    int bShowName = 0;
    int dialoguePos = 0, dialogueState = 0;
    int bAutoContinue = 0;
    int pointDir = 0;
    int bType = 0;
    std::int64_t bSid = 0;
    std::string desc, guiderImg;           // "-1": none
};

struct HintFrameRow { std::int64_t sid = 0; std::string title, text, image; };
struct NoticeRow {                         // what is shown for an operation's result
    int result = 0, channel = 0, type = 0;
    int show = 0;                          // 3: shown
    std::string server, client, title;
};
struct FieldFuncRow { std::int64_t sid = 0; std::string name; IntList function; };   // 1 occupy, 5 move the city here
struct LanguageTypeRow { std::int64_t sid = 0; std::string name, icon, abbreviation; };
struct MansionTalkRow { int id = 0; std::string str; };
struct PlayerBattleInfoRow { int type = 0; std::string info; };          // type 1: a heading
struct PushConfigRow { std::int64_t sid = 0; std::string name, desc; };
struct UnusedRow { std::int64_t sid = 0; };                              // of tables that nothing reads

struct ServerListRow {                     // a kingdom
    std::int64_t sid = 0;
    std::string name, url;
    int status = 0;                        // 0: open
    int country = 0;                       // language id
    std::string fortressName, img;
    int type = 0;                          // 1: the capital
};
struct ServerMapRow { std::int64_t sid = 0; int x = 0, y = 0; };         // from 1
