#pragma once

#include "engine/widgets.h"

#include <cstdint>
#include <string>

struct CdInfo;

// One of the city's queues: what its icon shows, and where a tap on it leads.
struct Queue {
    int cdType;
    const char* panel;                              // in the layout
    const char* work;                               // sequence of the work that goes on
    int frames;
    double frameTime;
    std::string (*subject)(const CdInfo&);          // picture of what is being made
    bool fixed;                                     // always there; idle, it calls the player
    std::int64_t building = 0;                      // none: where the builder works
    int idle = 0, busy = 0, missing = 0;            // texts for a tap
    bool invitesToBuild = true;                     // a missing building: leads to a plot for it
};

// A queue at a glance. While it works, the icon turns every few seconds between the work and the time left.
class QueueIcon : public engine::Object
{
public:
    QueueIcon(const Queue& queue, engine::Node& panel);

    void refresh();                                 // the queue started or ended
    void heartbeat(double dt);
    engine::Node& panel() const { return *icon; }
    engine::Node& floor() const { return icon->get("Image_floor"); }
    bool busy() const;

    const Queue& queue;

private:
    void flip();
    void showFace(bool back);
    void animate(const char* name, int frames, double frameTime);

    engine::Node* icon;                             // of the screen that holds this
    const double width;                             // its scale when it is not turning
    double sinceFlip = 0;
    bool showsBack = false;
};
