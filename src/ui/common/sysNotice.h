#pragma once

#include "ui/ui.h"

// The board of announcements that greets the player after the login.
class UI_sysNotice : public UI
{
public:
    explicit UI_sysNotice(const Record& announcements);
    static void show();                             // asks for them; none: no board

private:
    void fill(Node& row, const Record& announcement);
};
