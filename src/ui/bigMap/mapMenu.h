#pragma once

#include "ui/ui.h"

#include <array>

// The look of the menus on map tiles: a position bar and up to five round buttons that unfold over the tile.
class MapMenu : public UI
{
public:
    bool isShow = false;
    void hide();
    void zoomed(double mapZoom);                        // on a map that scales it: the buttons keep their size

protected:
    explicit MapMenu(Node* mapLayer = nullptr);         // the layer of a map on which it lies; none: on the screen
    void onRemove() override;
    void open(engine::Vec point, bool marked);          // marked: the tile's border blinks
    // Caption 0 hides the button. The menu closes after the action.
    void setSlot(int slot, int caption, std::function<void()> action = {}, bool enabled = true);
    engine::Button& slot(int number) const { return *slots[static_cast<std::size_t>(number - 1)]; }   // from 1
    Ref<Node> holder;                                   // on the tile
    Ref<Node> content;

private:
    Ref<engine::Image> marker;
    std::array<engine::Button*, 5> slots{};
};
