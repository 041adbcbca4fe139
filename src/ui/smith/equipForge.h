#pragma once

#include "playerData/forging.h"
#include "ui/smith/goodsCells.h"
#include "ui/ui.h"

#include <optional>

// The forge: up to four materials make a piece of equipment, at once or in time.
class UI_equipForge : public UI
{
public:
    explicit UI_equipForge(const Materials& chosen = {});       // laid ready, as if the player had tapped them
    void heartbeat(double dt) override;

private:
    void refresh();                                 // other materials, or a forging begins or ends
    void choose(std::int64_t sid);
    void takeBack(std::size_t slot);
    void showSlots();
    void showDesign();
    void showPrices();
    std::int64_t priceNow() const;
    Record order() const;                           // the fields of both requests
    void forge();
    void forgeNow();

    Materials slots;                                // always four
    const EquipRow* design = nullptr;               // of what lies on them, or of the piece in the making
    int quality = 1;                                // the best that it may become
    bool isForging = false, itemsChanged = false;
    std::optional<GoodsCells> cells;
    Ref<engine::Image> shine;                       // on the forge button
};
