/*
 * Combines equal gems or materials into a better one. A tap on a cell goes to choose(), which sets
 * the source places, the result, the reason why nothing can be made and the button, all from the
 * chosen good and the number owned. refresh() builds the page anew and clears the choice; it also
 * runs after a combination and when the box page calls back.
 */
#include "ui/smith/combine.h"

#include "player.h"
#include "playerData/orderSettled.h"
#include "ui/item/boxItem.h"
#include "ui/smith/craftingInfo.h"
#include "ui/smith/gemMaterialInfo.h"
#include "vq/lang.h"
#include "vq/uiEffect.h"

using vq::lang::getStrByID;

UI_combine::UI_combine(Goods kind) : GoodsPage(kind)
{
    openGoods("combine.json", 3302);
    onTap("Button_combine", [this] { combine(); });
    onTap("Button_moreInfo", [this] { addModalUI(make<UI_craftingInfo>()); });
    onTap("Button_get", [this] {
        addUI(make<UI_boxItem>(static_cast<int>(this->kind()), [this, alive = Ref<UI>(this)] { refresh(); }));
    });
}

void UI_combine::refresh()
{
    GoodsPage::refresh();
    widget<engine::Button>("Button_get").setCaption(getStrByID(kind() == Goods::GEMS ? 3305 : 3306));
    choose({});
}

void UI_combine::choose(const Good& good)
{
    // The cell chosen before shows only what was left over, so it gets its full number back first.
    if (chosen) cells->setCount(chosen.sid, player.getItemNum(chosen.sid));
    chosen = good;
    // With 6 owned and 4 needed, all places fill and the cell shows 2; with 3 owned, the last
    // place stays empty and nothing can be made.
    const std::int64_t owned = good ? player.getItemNum(good.sid) : 0, taken = std::min(owned, goodsToCombine);
    for (int place = 1; place <= goodsToCombine; ++place)
        showGood(widget("Panel_source" + std::to_string(place)), place <= taken ? good : Good());
    cells->choose(good.sid);
    if (good) cells->setCount(good.sid, owned - taken);

    const Good better = good ? betterThan(good) : Good();
    const bool possible = better && taken == goodsToCombine;
    showGood(widget("Panel_result"), possible ? better : Good());
    label("Label_source").setText(possible ? good.name : "");
    label("Label_reason").setText(!good ? getStrByID(122700) : !better ? getStrByID(2916) : !possible ? getStrByID(2917) : "");
    setEnabled("Button_combine", possible);
    if (!shine) shine = vq::uiEffect::btnUpgrade(widget("Button_combine"));
    shine->setVisible(possible);
}

// The list stays usable meanwhile: the answer counts for what was sent.
void UI_combine::combine()
{
    const int type = chosen.kind == Goods::GEMS ? 5 : 4;
    order.send(vq::operation(7, type, {{"sid", chosen.sid}}), [this, alive = Ref<UI>(this), sent = chosen.sid](const Record&) {
        goodsCombined(sent);
        refresh();
        // The better good is the one with the next sid.
        showGoodInfo(*this, sent + 1);
    });
}
