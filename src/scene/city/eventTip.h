#pragma once

#include "dataMgr/activity/eventMgr.h"
#include "engine/widgets.h"

#include <vector>

struct CityEvent {
    int nameID = 0;                             // of its name
    const EventMgr* mgr = nullptr;
};

// The events worth telling: king battle and kingdom event; only without them those of the player and his alliance.
std::vector<CityEvent> presentEvents();

// A sign over the activity building that names one event after the other and how long it lasts or is yet to come.
class EventTip : public engine::Node
{
public:
    EventTip();
    void announce(std::vector<CityEvent> events);   // from the first one on; none: hidden
    void refresh();                                 // the time left
    const engine::Label& label() const { return *text; }

private:
    void next();
    std::vector<CityEvent> events;
    std::size_t present = 0;
    engine::Ref<engine::Image> sign;
    engine::Ref<engine::Label> text;
};
