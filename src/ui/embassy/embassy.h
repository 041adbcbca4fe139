#pragma once

#include "obj/building.h"
#include "ui/ui.h"

#include <map>

// The allied soldiers in the player's city and on their way there. They can be sent home.
class UI_embassy : public UI
{
public:
    explicit UI_embassy(const Building& building);
    void heartbeat(double dt) override;

private:
    void refreshShow();
    void choose(std::int64_t troop);
    void updateInfo();
    void sendBack();

    int level;
    Ref<Node> totalRow, troopRow;               // templates
    std::map<std::int64_t, Ref<Node>> rows;     // by troop
    std::int64_t chosen = 0;                    // a troop; 0: none
};
