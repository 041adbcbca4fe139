#pragma once

#include "ui/ui.h"

struct BuildingRow;

// The hero room: a lord without a living hero calls a new one.
class UI_noremalHero : public UI
{
public:
    explicit UI_noremalHero(const BuildingRow& heroRoom, bool asTab = false);   // a tab has no frame of its own

private:
    void showState();
    void recruit();
    vq::OneRequest order;
    Ref<engine::Image> glow;
};

class UI_heroRoomMoreInfo : public UI
{
public:
    explicit UI_heroRoomMoreInfo(const BuildingRow& heroRoom);
};
