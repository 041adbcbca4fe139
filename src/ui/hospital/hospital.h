#pragma once

#include "obj/building.h"
#include "playerData/healing.h"
#include "ui/common/cellRows.h"
#include "ui/ui.h"

#include <optional>

// The wounded soldiers by type. The player chooses whom to heal, over time or at once.
class UI_hospital : public UI
{
public:
    explicit UI_hospital(const Building& building);
    void heartbeat(double dt) override;

private:
    void showWounded();
    bool lacksCell() const;
    void refresh();
    void choose(int type);
    void chooseAll();
    void startHealing();
    void heal(bool atOnce);

    Building building;
    std::optional<CellRows> cells;
    Ref<Node> nobody, more;                         // rows of the list
    std::array<Node*, 4> cellOf{};                  // by type; none: nullptr
    SoldierCounts chosen{};
    bool choosesAll = true;                         // the next tap on the button; otherwise it clears the choice
    Ref<Node> shine, shineAll;                      // on the buttons that can be tapped
    std::int64_t price = 0;
};
