#pragma once

#include "ui/ui.h"

struct BuildingRow;

// The lord's own hero while he lies dead and can be revived.
class UI_sacrificeHero : public UI
{
public:
    explicit UI_sacrificeHero(const BuildingRow& cemetery);
    void heartbeat(double dt) override;

private:
    void showHero();
    void showTime();
    void showItem(std::int64_t owned);
    void revive();
    std::string name;
};
