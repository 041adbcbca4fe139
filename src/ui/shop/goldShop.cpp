/*
 * Sells diamonds for money, to the player himself or as a gift. The constructor only asks the
 * server for the offers on first purchases; the page is opened and filled when the answer is
 * there, and closes if the request fails. Each product of the recharge table that is sold here
 * gets a row with two buttons: one buys for the player, the other leads, within an alliance, to
 * the choice of a member.
 */
#include "ui/shop/goldShop.h"

#include "dataMgr/payStatus.h"
#include "dataMgr/serverMgr.h"
#include "game.h"
#include "player.h"
#include "thirdSdk/sdkHelper.h"
#include "ui/common/askToJoin.h"
#include "ui/shop/presentList.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

// What the first purchase of a product brings besides; the first entry for it decides.
std::string firstPurchase(const Record& offers, const std::string& productID)
{
    for (const Record& offer : offers) {
        if (vq::text(offer, "productid") != productID) continue;
        // Once the player has bought under this tagid, the hint stays empty.
        const bool used = player.payStatus->bought(static_cast<int>(vq::num(offer, "tagid")));
        return used ? std::string() : vq::format(getStrByID(5554), vq::num(offer, "goldfirst"));
    }
    return {};
}

}  // namespace

UI_goldShop::UI_goldShop()
{
    operate(nullptr, 31, 1, Record::object(), [this](const Record& reply) {
        // The answer may come after the page has gone.
        if (isValid()) build(vq::at(reply, "payitem"));
    }, [this](const Record&) { close(); });   // nothing to show
}

void UI_goldShop::build(const Record& firstPurchases)
{
    constexpr int soldHere = 2;
    openPage("diamondShop.json", getStrByID(5495));
    ListView& offers = list("ListView_offers");
    const Ref<Node> pattern = offers.takeTemplate("Panel_offer");
    for (const RechargeRow& row : game.data.recharge)
        if (row.rechargeType == soldHere) offers.append(makeRow(*pattern, row, firstPurchases));
}

Ref<Node> UI_goldShop::makeRow(const Node& pattern, const RechargeRow& row, const Record& firstPurchases)
{
    Ref<Node> item = pattern.clone();
    // The last two digits of sid pick the picture: 203 gives gold_pack3.png.
    item->get<Image>("ImageView_icon").setImage(fmt::format("{}gold_pack{}.png", config.dirUI.common, row.sid % 100));
    // The price is kept in hundredths, and g drops zeros at the end: 499 gives $ 4.99, 500 gives $
    // 5.
    item->get<Label>("Label_price").setText(fmt::format("$ {:g}", row.money / 100));
    item->get<Label>("Label_name").setText(row.name);
    item->get<Label>("Label_desc").setText(row.desc);
    item->get<Label>("Label_first").setText(firstPurchase(firstPurchases, row.productID));
    auto& buy = item->get<Button>("Button_buy");
    buy.setCaption(getStrByID(5480));
    // Both taps keep a reference to the row, so the table must stay in place while the page is
    // open.
    onTap(buy, [&row] {
        game.sdkHelper->buyDiamonds(player.getID(), row.productID, player.serverMgr->getMyServerID());
    });
    auto& gift = item->get<Button>("Button_gift");
    gift.setCaption(getStrByID(12303));
    onTap(gift, [this, &row] { give(row.productID); });
    return item;
}

void UI_goldShop::give(const std::string& productId)
{
    if (inAlliance(*this, {getStrByID(6034), getStrByID(8179), getStrByID(6035), getStrByID(6036)}))
        addUI(make<UI_PresentList>(productId));
}
