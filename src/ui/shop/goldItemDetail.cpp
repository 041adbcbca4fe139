/*
 * Lists what one limited pack holds, its diamonds first and then its items, with a button that
 * buys it; the popup closes once the payment starts.
 */
#include "ui/shop/goldItemDetail.h"

#include "dataMgr/goldShopMgr.h"
#include "player.h"
#include "ui/common/rewardRows.h"
#include "vq/lang.h"

using namespace engine;

UI_goldItemDetail::UI_goldItemDetail(std::int64_t sid)
{
    const GoldShopItem pack = player.goldShopMgr->getItemInfo(sid);
    openPopup("diamondItemDetail.json", pack.name);
    if (pack.sid == 0) close();

    constexpr int diamonds = 1;
    auto& contents = list("ListView_content");
    Reward gold = rewardOf(diamonds);
    // The amount becomes part of the name: 500 diamonds put "500 " before it.
    gold.name = std::to_string(pack.gold) + " " + gold.name;
    gold.picture = config.dirUI.common + "gold2.png";
    addReward(contents, gold);
    // Ids and numbers are paired by position; three ids with two numbers give only two rows.
    for (std::size_t i = 0; i < std::min(pack.propId.size(), pack.propNum.size()); ++i)
        addReward(contents, rewardOf(pack.propId[i], pack.propNum[i]));

    auto& button = widget<Button>("Button_buy");
    button.setCaption(vq::lang::getStrByID(5480));
    onTap(button, [sid] { player.goldShopMgr->buyItem(sid); });
    listen<MSG::GOLD_SHOP>([this](GoldShopMgr::News news) {
        if (news == GoldShopMgr::PAYMENT_STARTS) close();
    });
}
