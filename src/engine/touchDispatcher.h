#pragma once

#include "engine/node.h"

#include <map>
#include <vector>

namespace engine {

// Brings fingers to nodes. The topmost touch-enabled node under a new finger holds it until it is lifted. It ends
// as cancelled when something else lies there by then: a dialog, or the lock of a screen that waits for the server.
// The second tap of a double tap belongs to what the first one met: nothing that came up there since hears it.
// Handlers may remove any node or the whole scene.
class TouchDispatcher
{
public:
    TouchDispatcher();
    ~TouchDispatcher();
    static const TouchDispatcher& present();                            // the app's

    // scene: the running root, or none; now: seconds on any clock
    void touch(Node* scene, int finger, TouchPhase phase, Vec point, double now);
    void wheel(Node* scene, double steps, Vec point);
    void forgetTap(double now);             // each frame: a widget that is gone needn't live on for it

    // The topmost node that would take a finger at this place: visible, touch-enabled, not clipped away. None: nullptr.
    // What has a handler but is switched off stays in the way, and nobody hears the finger.
    static Node* hit(Node* scene, Vec point);

    static constexpr double doubleTapSeconds = 0.3;
    bool belongsToLastTap(const Node* target, Vec point, double now) const;   // a finger that comes down on it there

private:
    bool nearLastTap(Vec point, double now) const;
    struct Finger {
        std::vector<Ref<Node>> chain;   // the node that was hit, then its parents
        Ref<Node> holder;               // hears the handler's touches; none once a container took the finger
        Ref<Node> taker;                // the scrolling container that took it
        Vec start;
        bool again = false;
    };
    bool offer(int number, const Touch& touch);
    void take(Node* taker, int number, const Touch& touch);
    void tellObservers(Node* scene, const Touch& touch);

    struct Tap {
        Ref<Node> target;
        Vec point;
        double time = 0;
    };
    std::map<int, Finger> fingers;
    Tap lastTap;
};

}  // namespace engine
