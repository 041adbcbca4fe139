#pragma once

#include "vq/record.h"

#include <cstdint>
#include <string>

// How a mail is shown and what its annex holds.
enum MailType : int {
    NOTICE = 0, LETTER = 2, GATHERING, BATTLE, SCOUTING, OCCUPATION = 7, FORGING, BOSS_ATTACK, BEING_SCOUTED, WAR_ALARM, DONATION,
    EVENT_POINTS = 19, EVENT_RANK, THRONE_WON, THRONE_LOST, TITLE_GRANTED, TITLE_TAKEN, GAME_TEAM, UNION_POINTS, UNION_RANK, RETREAT
};

struct MailInfo {
    std::int64_t id = 0;                            // newer mail has larger ones
    int type = 0;                                   // a MailType
    std::int64_t sendId = 0;                        // 0: the game itself
    std::string sendName, title, content;
    Record annex;
    std::int64_t datetime = 0;
    bool isRead = false;
    int mailBoxType = 0;                            // the box that it was saved from

    MailInfo() = default;
    explicit MailInfo(const Record& row);
};

// How a list names it: in a few characters.
struct MailHeading { std::string title, description; };
MailHeading headingOf(const MailInfo& mail);

// A text that the server words in the player's language: [id of the text, [name, value, ...]] fills %name% with the value,
// or with the text of that number where the name says "lid".
std::string templateText(const Record& pair);
