#pragma once

#include "playerData/reminders.h"
#include "ui/ui.h"

#include <deque>

// The prime minister's reminders, what can be done now on top. Those that the player has switched off come last.
class UI_PrimeMinister : public UI
{
public:
    UI_PrimeMinister();
    void heartbeat(double dt) override;

private:
    struct Row {
        int number;
        Ref<Node> node;
        ReminderState state;                        // as it shows it
    };
    void addRow(int number, const Node& pattern);
    void arrange();
    void glowOnTop(const Row& top);
    void tapSwitch(int number);

    std::deque<Row> rows;                           // by their numbers
    Ref<Node> glow;
};
