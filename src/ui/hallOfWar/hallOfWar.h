#pragma once

#include "ui/common/tabs.h"
#include "ui/ui.h"

class UnionDataUse;
struct RallyWar;

// The alliance's rallies, in the hall of war and on the alliance's home page: 1 those that members lead, 2 those against members.
class UI_hallOfWar : public UI
{
public:
    explicit UI_hallOfWar(const std::string& title, int tab = 1);
    void heartbeat(double dt) override;

private:
    bool attacks() const { return tabs.chosen() == 1; }
    const std::vector<RallyWar>& rallies() const;
    void tabPage();
    void refreshPage();
    void changeNumber();
    void showBadge(int tab, std::int64_t count);
    void updateInfo();

    Tabs tabs;
    UnionDataUse& use;
    Ref<Node> pattern;
};
