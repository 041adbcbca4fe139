#pragma once

#include "ui/bigMap/cityMove.h"
#include "ui/ui.h"

// Takes the city to another kingdom: for the time of a war and back, or for good, and then the player logs in anew there.
class UI_teleport : public UI
{
public:
    UI_teleport(const TileInfo& target, cityMove::Order order);

private:
    void move();
    void changeKingdom();
    void ask(int question, std::function<void()> next);
    void moved(const Record& reply);
    void kingdomChanged(const Record& reply);

    const TileInfo target;
    const ItemStep payment;
};
