#pragma once

#include "playerData/endTime.h"
#include "ui/common/cellRows.h"
#include "ui/ui.h"

#include <optional>

struct HeroRow;

// How many famous heroes each land has.
class UI_famousHeroList : public UI
{
public:
    UI_famousHeroList();
};

// The roll of one land: who can be bid for soon, who serves whom, and who has not been seen yet.
class UI_famousHeroListDetail : public UI
{
public:
    explicit UI_famousHeroListDetail(int land);
    void heartbeat(double dt) override;

private:
    void fetch();
    void show(const Record& reply);
    void addComing(const Record& heroes);
    void addOwned(const Record& heroes);
    Node& addCell(const HeroRow& hero, const std::string& position = {});

    struct Countdown {
        EndTime begins;                             // his auction
        Ref<Node> cell;
    };
    int land;
    std::optional<CellRows> cells;
    std::vector<Countdown> coming;
};
