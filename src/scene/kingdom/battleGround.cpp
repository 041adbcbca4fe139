/*
 * Lays random grass tiles over a plain green panel, centred on the node's origin.
 */
#include "scene/kingdom/battleGround.h"

#include "config.h"
#include "engine/pictures.h"
#include "engine/widgets.h"
#include "game.h"

using namespace engine;

Ref<Node> makeBattleGround()
{
    constexpr int columns = 6, rows = 30, kinds = 4;        // enough for any screen at half size
    constexpr double width = 256, height = 64;              // rows overlap by half
    loadSheet(config.dirUI.map + "b1.json");
    auto ground = make<Node>();
    auto grass = make<Panel>();
    grass->setBackground({132, 156, 66});
    grass->setAnchor(0.5, 0.5);
    grass->setSize(columns * width, rows * height);
    ground->addChild(grass);
    // From the top row down, so that each row covers the lower half of the one above.
    for (int row = rows; row >= 0; --row) {
        for (int column = columns; column >= 0; --column) {
            auto tile = make<Image>(config.dirUI.map + "b1/" + std::to_string(game.random(1, kinds)) + ".png");
            // Even rows run from x = -768 to 768, odd ones half a tile further left; y runs from
            // -960 to 960.
            tile->setPosition((column - (row % 2 == 0 ? 3 : 3.5)) * width, (row - rows / 2) * height);
            ground->addChild(tile);
        }
    }
    return ground;
}
