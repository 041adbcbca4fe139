#pragma once

#include "ui/common/tabbedPage.h"

struct BuildingRow;

// The hero room with its three pages: recruiting, the auction of famous heroes, and the rolls of them all. A tap on the
// chosen tab fetches its page anew.
class UI_takeInHeroRoom : public TabbedPage
{
public:
    explicit UI_takeInHeroRoom(const BuildingRow& kind);

private:
    Ref<UI> makePage(int tab) override;
    const BuildingRow& kind;
};
