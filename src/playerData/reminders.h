#pragma once

#include <array>
#include <cstdint>
#include <string>

// What one of the prime minister's reminders tells at this moment, and the way to act on it.
struct ReminderState {
    enum Priority { NOW = 1, RUNNING, RENEWABLE, NOTHING };     // the order of his list
    enum Way {
        BUILDING, FREE_PLOT, MAIN_QUEST, SPEED_UP, TASKS, NEW_TASKS, JOIN_ALLIANCE, HELP_ALLIES, ACTIVATE_VIP, CAMPAIGN,
        RESOURCE_TILE, FORTRESS
    };
    Priority priority = NOTHING;
    std::string text, more;                         // `more` takes turns with the text
    int button = 0;                                 // its caption, a text's id; 0: there is no button
    Way way = BUILDING;
    std::int64_t goal = 0;                          // kind of building or countdown, set of tasks

    bool operator==(const ReminderState&) const = default;
};

// Everything that differs between the reminders: the lamps and the rows of the list read it here.
struct Reminder {
    enum Number {
        FAMOUS_HEROES = 1, KING_BATTLE, ALLIANCE_HELP, HOSPITAL, LORD_TASKS, ALLIANCE_TASKS, VIP_TASKS, ENERGY, RESEARCH,
        MARCH, BUILDER, TRAINING, TRAPS, BOSS
    };
    enum Group { NONE, AFFAIRS, ARMY, MISSIONS, CAMPAIGN, KINGDOM };

    Group group;                                    // of its lamp; NONE: it lights none
    int name;
    const char* icon;                               // none: it has no row
    ReminderState (*state)();
};
extern const std::array<Reminder, 14> reminders;
inline const Reminder& reminderOf(int number) { return reminders.at(static_cast<std::size_t>(number - 1)); }

bool kingBattleConcerns();                          // the castle is large enough for the battle for the fortress
