#include "ui/shop/goldShop.h"

#include "dataMgr/payStatus.h"
#include "dataMgr/serverMgr.h"
#include "game.h"
#include "player.h"
#include "thirdSdk/sdkHelper.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

UI_goldShop::UI_goldShop()
{
    operate(nullptr, 31, 1, Record::object(), [this](const Record& reply) {
        if (isValid()) build(vq::at(reply, "payitem"));
    }, [this](const Record&) { close(); });   // nothing to show
}

void UI_goldShop::build(const Record& firstPurchases)
{
    constexpr int soldHere = 2;
    openPage("goldShop.json", getStrByID(5495));
    ListView& offers = list("ListView_offers");
    const Ref<Node> pattern = offers.takeTemplate("Panel_offer");
    for (const RechargeRow& row : game.data.recharge)
        if (row.rechargeType == soldHere) offers.append(makeRow(*pattern, row, firstPurchases));
}

Ref<Node> UI_goldShop::makeRow(const Node& pattern, const RechargeRow& row, const Record& firstPurchases)
{
    Ref<Node> item = pattern.clone();
    item->get<Label>("Label_price").setText(fmt::format("$ {:g}", static_cast<double>(row.money) / 100));
    item->get<Label>("Label_name").setText(row.name);
    item->get<Label>("Label_desc").setText(row.desc);
    item->get<Label>("Label_gift").setText(getStrByID(12303));
    auto& buy = item->get<Button>("Button_buy");
    buy.setCaption(getStrByID(5480));
    onTap(buy, [&row] {
        game.sdkHelper->buyDiamonds(player.getID(), row.productID, player.serverMgr->getMyServerID());
    });
    std::string first;
    for (const Record& offer : firstPurchases)
        if (vq::text(offer, "productid") == row.productID && !player.payStatus->bought(static_cast<int>(vq::num(offer, "tagid"))))
            first = vq::format(getStrByID(5554), vq::num(offer, "goldfirst"));
    item->get<Label>("Label_first").setText(first);
    return item;
}
