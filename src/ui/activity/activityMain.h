#pragma once

#include "ui/ui.h"

class EventMgr;
class RankedEventMgr;

// The list of the ranked events and the king battle: whether they run, how long yet, and the way to their screens.
class UI_activityMain : public UI
{
public:
    UI_activityMain();
    void heartbeat(double dt) override;

private:
    void refresh();
    // `open` comes with the answer that tells of the event, or that there is none.
    void openFresh(Node& row, RankedEventMgr& mgr, const std::function<void()>& open);
    std::vector<std::pair<Ref<Node>, const EventMgr*>> rows;
};
