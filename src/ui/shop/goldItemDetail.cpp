#include "ui/shop/goldItemDetail.h"

#include "dataMgr/goldShopMgr.h"
#include "game.h"
#include "player.h"
#include "vq/lang.h"

using namespace engine;

UI_goldItemDetail::UI_goldItemDetail(std::int64_t sid)
{
    const GoldShopItem pack = player.goldShopMgr->getItemInfo(sid);
    openPopup("diamondItemDetail.json", pack.name);
    if (pack.sid == 0) close();
    pattern = list("ListView_content").takeTemplate("Panel_content");

    constexpr int diamonds = 1;
    const ResInfoRow* resource = game.data.resInfo.bySid(diamonds);
    addRow(config.dirUI.common + "gold2.png", std::to_string(pack.gold) + (resource ? resource->name : ""), 1);
    for (std::size_t i = 0; i < std::min(pack.propId.size(), pack.propNum.size()); ++i) {
        const ItemRow* item = game.data.item.bySid(pack.propId[i]);
        addRow(item ? config.dirUI.itemPicture(item->sid) : "", item ? item->name : "", pack.propNum[i]);
    }

    auto& button = widget<Button>("Button_buy");
    button.setCaption(vq::lang::getStrByID(5480));
    onTap(button, [sid] { player.goldShopMgr->buyItem(sid); });
    listen<MSG::GOLD_SHOP>([this](GoldShopMgr::News news) {
        if (news == GoldShopMgr::PAYMENT_STARTS) close();
    });
}

void UI_goldItemDetail::addRow(const std::string& picture, const std::string& name, std::int64_t count)
{
    const Ref<Node> row = pattern->clone();
    row->get<Image>("ImageView_item").setImage(picture);
    row->get("ImageView_item").setVisible(!picture.empty());
    row->get<Label>("Label_name").setText(name);
    row->get<Label>("Label_num").setText(name.empty() ? "" : "x" + std::to_string(count));
    list("ListView_content").append(row);
}
