/*
 * Fills the steward's page from one table, in which each row ties a button to a condition and to a
 * function that makes the screen behind it. A tap asks the condition first, and only when it holds
 * is the screen made and put on top. A further way needs just one more row here and a button of
 * that name in the layout.
 */
#include "ui/mansion/manager.h"

#include "obj/alliance/alliance.h"
#include "player.h"
#include "ui/hero/toSmithy.h"
#include "ui/item/shopItem.h"
#include "ui/mansion/minister.h"
#include "ui/msgBox/msgBox.h"
#include "ui/smith/equipBag.h"
#include "ui/smith/materialGem.h"
#include "ui/union/shop/unionShop.h"
#include "vq/lang.h"

namespace {

bool ready(UI&) { return true; }

bool isMember(UI& asking)
{
    const bool member = player.getAlliance()->getUnionID() != 0;
    if (!member) UI_msgBox::tell(asking, 1191, 8148);
    return member;
}

struct Shortcut {
    const char* button;
    bool (*mayOpen)(UI& asking);                    // says what is missing
    Ref<UI> (*screen)();
};

// The functions run at the tap, so the right to buy for the alliance is read then and not when the
// page opens.
constexpr Shortcut shortcuts[] = {
    {"Image_btnItem", ready, []() -> Ref<UI> { return make<UI_shopItem>(UI_shopItem::MY_ITEMS); }},
    {"Image_btnEquip", haveSmithy, []() -> Ref<UI> { return make<UI_equipBag>(); }},
    {"Image_btnMaterial", haveSmithy, []() -> Ref<UI> { return make<UI_material_gem>(Goods::MATERIALS); }},
    {"Image_btnGem", haveSmithy, []() -> Ref<UI> { return make<UI_material_gem>(Goods::GEMS); }},
    {"Image_btnUnionShop", isMember, []() -> Ref<UI> { return make<UI_unionShop>(); }},
    {"Image_btnUnionItemList", isMember,
     []() -> Ref<UI> { return make<UI_unionShopCatalog>(player.getAlliance()->haveAuthority("shopBuy")); }},
    {"Image_btnItemShop", ready, []() -> Ref<UI> { return make<UI_shopItem>(UI_shopItem::SHOP); }}};

}  // namespace

UI_manager::UI_manager()
{
    openPage("manager.json", vq::lang::getStrByID(8101));
    widget("Panel_steward").addChild(ministerFigure("zg"));
    // The handlers keep a reference to the row, which holds because the table lives as long as the
    // program.
    for (const Shortcut& shortcut : shortcuts)
        onTap(shortcut.button, [this, &shortcut] {
            if (shortcut.mayOpen(*this)) addUI(shortcut.screen());
        });
}
