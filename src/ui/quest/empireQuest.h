#pragma once

#include "ui/ui.h"

// The main quest, and the branch quests by their kind. Each opens its page.
class UI_empireQuest : public UI
{
public:
    UI_empireQuest();

private:
    void showQuests();
    Node& addRow(std::string_view pattern);
    void addTitle(std::string_view pattern, int title);
    void addQuest(std::int64_t sid);

    Ref<Node> patterns;
};
