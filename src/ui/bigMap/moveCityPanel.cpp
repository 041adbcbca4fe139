/*
 * Previews the city on the chosen tile, names the cost and sends the move when it is confirmed.
 * show keeps the tile and the panel stays hidden otherwise; confirm goes through the armies, the
 * payment and the gold before it sends, and the reply updates the map and hides the panel.
 */
#include "ui/bigMap/moveCityPanel.h"

#include "dataMgr/buildingMgr.h"
#include "game.h"
#include "obj/buildingKind.h"
#include "player.h"
#include "scene/kingdom/objectView.h"
#include "scene/kingdomMap.h"
#include "ui/bigMap/cityMove.h"
#include "ui/common/countdown.h"
#include "vq/tables/itemRows.h"

using namespace engine;

UI_moveCityPanel::UI_moveCityPanel(Node& place)
{
    root = loadLayout(config.dirUI.root + "moveCity.json");
    place.addChild(root);
    hide();
    onTap("Button_move", [this] { confirm(); });
    onTap("Button_cancel", [this] { hide(); });
}

void UI_moveCityPanel::show(const TileInfo& tile)
{
    target = tile;
    auto& city = widget<Image>("Image_city");
    city.setImage(cityPicture(player.buildingMgr->getBuildingMaxLvBySid(buildingKind::mainBuilding)));
    city.stopAllActions();
    city.setOpacity(255);
    city.run(action::forever(action::sequence({action::fadeOut(1), action::fadeIn(0.5)})));

    const ItemStep payment = cityMove::payment(cityMove::MOVE);
    const bool owned = payment.way == ItemStep::USE;
    // An owned item is paid with one piece, so the label says 1 beside its picture; otherwise it
    // is the price beside the gold.
    label("Label_cost").setText(owned ? 1 : payment.price);
    widget<Image>("Image_cost").setImage(owned ? config.dirUI.itemPicture(payment.item->sid)
                                               : config.dirUI.common + "gold1.png");
    root->setVisible(true);
}

void UI_moveCityPanel::confirm()
{
    constexpr int armiesOutside = 1235;
    if (!cityMove::armiesAreHome(*this, armiesOutside)) return;
    // Worked out again rather than kept from show, as the player's items may have changed while
    // the panel was open.
    const ItemStep payment = cityMove::payment(cityMove::MOVE);
    // A price of 100 therefore needs 101. A price of 0 skips the test.
    if (payment.price > 0 && !canPayGold(*this, payment.price + 1)) return;     // one diamond has to be left
    // The target is copied into the handler, so the reply settles the tile that was sent even if
    // show has set another since.
    cityMove::send(*this, widget("Button_move"), payment, target, [this, target = target](const Record& reply) {
        cityMove::settled(reply, target);
        // The map may have been left before the reply comes.
        if (const Ref<kingdomMap> map = kingdomMap::find()) map->objAppearOnMap();
        hide();
    });
}
