#pragma once

#include "obj/alliance/unionRecords.h"
#include "ui/ui.h"

// What the screens of team fights share. A small or a great fight, as they show it.
struct Fight {
    explicit Fight(const SmallFight& fight);
    explicit Fight(const BigFight& fight);

    std::string name;
    std::vector<std::int64_t> members;              // the one who began it first
    int places = 0;
    std::int64_t power = 0, fullPower = 0;
    std::int64_t end = 0, seconds = 0;              // while it runs
    bool running = false;
};

void fillFight(Node& panel, const Fight& fight);            // name, founder, members, power, state and time
void showFightTime(Node& panel, const Fight& fight);

// "Reward: Silver 500  Food 4K"; `text` is an id.
std::string fightReward(const std::vector<std::int64_t>& amounts, int text, bool shortened);

// The three difficulties of a small fight: a tap on one shows its reward. In lists amounts are short, and each has its title.
void showGrades(Node& panel, const SmallFightRow& kind, bool inList);
