#pragma once

#include "ui/common/tabs.h"
#include "ui/ui.h"

struct UnionInfo;

// The player's open applications, and the invitations that alliances have sent him.
class UI_unionInvites : public UI
{
public:
    UI_unionInvites();

private:
    void load();
    void show(const Record& unions);
    void addApplication(const UnionInfo& info);
    void addInvitation(const UnionInfo& info);
    void askToDrop(Node& row, int type, std::int64_t union_, int title, int question);

    Tabs tabs{"Button_list", 2, 1, true};
};
