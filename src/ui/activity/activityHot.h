#pragma once

#include "ui/ui.h"

class Offer;

// The list of the offers that run now: how long yet, and the way to their screens. One that begins comes last.
class UI_activityHot : public UI
{
public:
    UI_activityHot();
    void heartbeat(double dt) override;

private:
    struct Kind {
        const Offer* offer = nullptr;
        const char* picture = "";
        std::function<Ref<UI>()> open;
        int title = 0, text = 0;                    // 0: as the server words them
        int state = 5542;
        Ref<Node> row;                              // while it runs
    };
    void refresh();
    Ref<Node> makeRow(const Kind& kind);
    static void showTime(const Kind& kind);
    std::vector<Kind> kinds;
    Ref<Node> pattern, notice;
};
