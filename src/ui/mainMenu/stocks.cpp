/*
 * Writes the six resource amounts, makes each picture open its item page or, for gold, the gold
 * shop, and then updates single amounts as RESOURCE_CHANGED arrives.
 */
#include "ui/mainMenu/stocks.h"

#include "dataMgr/resourceMgr.h"
#include "player.h"
#include "ui/item/resourceItem.h"
#include "ui/shop/goldShop.h"
#include "vq/common.h"

void StocksBar::showStocks()
{
    // The order matters: UI_resourceItem gets the index, so silver is 1 and mine 5.
    static constexpr const char* resources[] = {"gold", "silver", "food", "wood", "rock", "mine"};
    for (int i = 0; i < std::ssize(resources); ++i) {
        const std::string resource = resources[i];
        label("Label_" + resource).setText(player.getResourceShow(resource));
        if (resource != "gold") onTap("Image_" + resource, [this, i] { addUI(make<UI_resourceItem>(i)); });
    }
    onTap("Image_gold", [this] { addUI(make<UI_goldShop>()); });

    listen<MSG::RESOURCE_CHANGED>([this](const ResourceNews& changed) {
        constexpr double goldShownInFull = 100000;
        // A name outside the list has no label here, so its news is dropped.
        if (std::find(std::begin(resources), std::end(resources), changed.name) == std::end(resources)) return;
        const auto amount = static_cast<double>(changed.num);
        label("Label_" + changed.name).setText(changed.name == "gold" ? vq::common::changeNumUnit1(amount, goldShownInFull)
                                                                      : vq::common::changeNumUnit(amount));
    });
}
