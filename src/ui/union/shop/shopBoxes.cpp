/*
 * Pop-ups that explain the shop or show who wishes for an item. The first three just show a layout
 * in a frame; the last fills its layout from the server's list, reading the item at index 0 and
 * the names at index 2.
 */
#include "ui/union/shop/shopBoxes.h"

#include "game.h"
#include "ui/frame/popFrame.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"

using namespace engine;
using vq::lang::getStrByID;

UI_unionShopContribute::UI_unionShopContribute()
{
    root = loadLayout(config.dirUI.root + "unionShopContribute.json");
    addChildUI(make<UI_popFrame>(*root, getStrByID(5128), UI_popFrame::NO_TITLE_BAR));
    addCCNode(root);
}

UI_unionShopFunds::UI_unionShopFunds()
{
    openPopup("unionShopFunds.json", getStrByID(5120));
}

UI_unionShopInfo::UI_unionShopInfo()
{
    openPopup("unionShopInfo.json", getStrByID(7001));
}

UI_itemStarred::UI_itemStarred(const Record& wishes)
{
    openPopup("itemStarred.json", getStrByID(5067));
    // An item missing from the table leaves picture, name and description as the layout has them;
    // the wishes are still shown.
    if (const ItemRow* item = game.data.item.bySid(vq::num(wishes, 0))) {
        widget<Image>("ImageView_item").setImage(config.dirUI.itemPicture(item->sid));
        label("Label_name").setText(item->name);
        label("Label_desc").setText(item->desc);
    }
    std::string names;
    // Joins the names with commas and no spaces: A, B and C become A,B,C.
    for (const Record& name : vq::at(wishes, 2)) names += (names.empty() ? "" : ",") + vq::text(name);
    label("Label_wishes").setText(names.empty() ? getStrByID(5065) : names);
}
