/*
 * Plays a purchase in the tutorial's shop without asking the server. The entry page opens the
 * shelf, the shelf opens the popup for its first article, and the popup's button ends the buying
 * step. The popup doesn't tell the shelf about the purchase: the shelf listens for a later step
 * and sets the purse to zero by itself. So the amounts shown follow the tutorial's steps, not an
 * account.
 */
#include "ui/guide/guideUnionShop.h"

#include "dataMgr/guide.h"
#include "game.h"
#include "obj/alliance/alliance.h"
#include "player.h"
#include "ui/common/cellRows.h"
#include "ui/common/tableRows.h"
#include "ui/guide/guideSteps.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

// Both the purse and the price of the first article, so that buying one leaves exactly 0.
constexpr int earned = 100;
constexpr const char* coin = "alliance_48.png";

struct Goods {
    std::int64_t picture;
    int name, price;
};
// Picture, text id of the name, price. The popup reads goods[0], so the article to be bought must
// stay first.
constexpr Goods goods[] = {{22006, 12605, earned}, {20302, 25066, 300}, {20601, 25093, 200}};

}  // namespace

UI_guideUnionShopMain::UI_guideUnionShopMain()
{
    openPage("unionShopMain.json", getStrByID(5128));
    label("Label_amount").setText(earned);
    // All three entries open the same shelf and end the same step, though the pointer aims only at
    // the first.
    for (const char* entry : {"ImageView_shop", "ImageView_catalog", "ImageView_history"})
        onTap(entry, [this] {
            addUI(make<UI_guideUnionShop>());
            player.guide->stepEx({3005});
        });
    guideSteps(*this, {{{3005}, "ImageView_shop"}});
}

UI_guideUnionShop::UI_guideUnionShop()
{
    constexpr int choose = 3008, spent = 3012;
    openPage("unionShop.json", getStrByID(5128));
    widget<Image>("ImageView_coin").setImage(config.dirUI.common + coin);
    label("Label_purse").setText(getStrByID(7001));
    // The player's real contribution, until step 3008 puts the tutorial's 100 in its place.
    label("Label_amount").setText(player.getAlliance()->getMyUnionInfoBase().contribute);
    TableRows(list("ListView_goods")).title(getStrByID(2805));
    CellRows cells(list("ListView_goods"), "unionShopCell.json");
    Ref<Node> first;
    for (const Goods& each : goods) {
        Node& cell = cells.add();
        if (!first) first = cell.find("ImageView_bg");
        cell.get<Image>("ImageView_item").setImage(config.dirUI.itemPicture(each.picture));
        cell.get<Image>("ImageView_coin").setImage(config.dirUI.common + coin);
        cell.get<Label>("Label_name").setText(getStrByID(each.name));
        cell.get<Label>("Label_price").setText(each.price);
    }
    // The popup is added before the step ends, so that it is there to hear the next one. The row
    // for `spent` has no control: it changes the label and leaves the pointer alone.
    guideSteps(*this, {{.steps = {choose}, .control = *first, .begins = [this] { label("Label_amount").setText(earned); },
                        .act = [this] {
                            pop = make<UI_guideUnionShopPop>();
                            addModalUI(pop);
                            player.guide->stepEx({choose});
                        }},
                       {.steps = {spent}, .begins = [this] { label("Label_amount").setText(0); }}});
}

void UI_guideUnionShop::onRemove()
{
    // The popup goes with its shelf. The field is emptied before close runs, so nothing called
    // from there finds the popup in it.
    if (const Ref<UI> open = std::exchange(pop, nullptr)) open->close();
    UI::onRemove();
}

UI_guideUnionShopPop::UI_guideUnionShopPop()
{
    constexpr int bought = 3009;
    openPlain("unionShopPop.json");
    widget<Image>("ImageView_item").setImage(config.dirUI.itemPicture(goods[0].picture));
    widget("Button_buy").get<Image>("ImageView_coin").setImage(config.dirUI.common + coin);
    label("Label_name").setText(getStrByID(goods[0].name));
    label("Label_desc").setText(getStrByID(12606));
    label("Label_stock").setText(vq::format(getStrByID(1181), 1));
    label("Label_cost").setText(earned);
    label("Label_number").setText(1);
    // With one in stock and one chosen there is nothing to set, so the slider stands at its end
    // and is locked.
    widget<Slider>("Slider_number").setPercent(100);
    setEnabled("Slider_number", false);
    onTap("Button_buy", [this] {
        close();
        player.guide->stepEx({bought});
    });
    guideSteps(*this, {{{bought}, "Button_buy"}});
}
