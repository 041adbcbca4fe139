/*
 * The entry page of the shop: it shows the player's contribution and opens the shelves, the
 * catalog, the history or the explanation.
 */
#include "ui/union/shop/unionShopMain.h"

#include "obj/alliance/alliance.h"
#include "player.h"
#include "ui/union/shop/shopBoxes.h"
#include "ui/union/shop/unionShop.h"
#include "ui/union/shop/unionShopHistory.h"
#include "vq/lang.h"

UI_unionShopMain::UI_unionShopMain()
{
    openPage("unionShopMain.json", vq::lang::getStrByID(5128));
    // Called once directly as well, so that the label has its number before the first
    // UNION_NOTIFY.
    const auto showContribution = [this] { label("Label_amount").setText(player.getAlliance()->getMyUnionInfoBase().contribute); };
    listen<MSG::UNION_NOTIFY>(showContribution);
    showContribution();
    onTap("ImageView_shop", [this] { addUI(make<UI_unionShop>()); });
    // The right is asked for at the tap, so a change of rank counts the next time the catalog is
    // opened.
    onTap("ImageView_catalog", [this] { addUI(make<UI_unionShopCatalog>(player.getAlliance()->haveAuthority("shopBuy"))); });
    onTap("ImageView_history", [this] { addUI(make<UI_unionShopHistory>()); });
    for (const char* name : {"ImageView_help", "Button_info"}) onTap(name, [this] { addModalUI(make<UI_unionShopContribute>()); });
}
