#pragma once

#include "ui/ui.h"

struct HelpRequest;

void showShare(Node& place, std::int64_t part, std::int64_t whole);     // "3/10" on Label_share, in its bar as well

// What the members ask help for. A help shortens their work and earns the player contribution, up to a limit a day.
class UI_unionHelp : public UI
{
public:
    UI_unionHelp();

private:
    void showToday();
    void showRequests();
    void helpOne(const HelpRequest& request, Node& button);
    void helpAll();
    Ref<Node> pattern;
};
