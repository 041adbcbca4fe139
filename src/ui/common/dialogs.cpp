/*
 * Builds the small standard dialogs from their layouts. Each constructor fills in the texts and
 * hands its callback to confirmOn(), which ties it to the one button that agrees; other ways out
 * just close. The dialogs do not carry out the act themselves: whatever is to happen must be in
 * the callback.
 */
#include "ui/common/dialogs.h"

#include "game.h"
#include "player.h"
#include "ui/frame/popFrame.h"
#include "vq/lang.h"
#include "vq/tables/cityRows.h"
#include "vq/tables/itemRows.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {
// Ids of texts, looked up when a dialog is built.
constexpr int ok = 5200;
constexpr int confirm = 1209;
constexpr int cancel = 2412;
constexpr int noticeTitle = 1191;
constexpr Color whiteText{255, 255, 255};
}

void OkDialog::confirmOn(std::string_view button, std::function<void()> callback)
{
    // The callback runs before close(), so it can still use the dialog, and what it opens comes up
    // while the dialog is there. An empty callback makes the button a plain close.
    onTap(button, [this, callback = std::move(callback)] {
        if (callback) callback();
        close();
    });
}

UI_successBox::UI_successBox(const std::string& title, const std::string& text, std::function<void()> callback, bool red)
{
    root = loadLayout(config.dirUI.root + "successBox.json");
    label("Label_desc").setText(text);
    setButtonText(getStrByID(ok));
    confirmOn("ImageView_btn", std::move(callback));
    // `red` changes two things together: the frame, and the letters on the button, which turn
    // white.
    if (red) {
        widget<Button>("ImageView_btn").caption().setTextColor(whiteText);
        addChildUI(make<UI_popFrameRed>(*root, title));
    } else {
        addChildUI(make<UI_popFrame>(*root, title));
    }
    addCCNode(root);
}

void UI_successBox::setButtonText(const std::string& text)
{
    widget<Button>("ImageView_btn").setCaption(text);
}

UI_successBoxWithGirl::UI_successBoxWithGirl(const std::string& text, std::function<void()> callback, bool white)
{
    openPlain("successBoxWithGirl.json");
    label("Label_desc").setText(text);
    if (white) widget<Button>("ImageView_btn").caption().setTextColor(whiteText);
    // Just a default; the caller may put another caption with setButtonText() after construction.
    setButtonText(getStrByID(ok));
    confirmOn("ImageView_btn", std::move(callback));
}

void UI_successBoxWithGirl::setButtonText(const std::string& text)
{
    widget<Button>("ImageView_btn").setCaption(text);
}

UI_msgBoxRedBack::UI_msgBoxRedBack(const std::string& title, const std::string& text, const std::string& confirmText,
                                   const std::string& cancelText, std::function<void()> callback)
{
    openPlain("breakGuardFrame.json");
    label("Label_title").setText(title);
    label("Label_desc").setText(text);
    widget<Button>("Button_ok").setCaption(confirmText);
    widget<Button>("Button_cancel").setCaption(cancelText);
    // Only this button runs the callback. Cancel and the cross close the dialog and drop it.
    confirmOn("Button_ok", std::move(callback));
    onTap("Button_cancel", [this] { close(); });
    onTap("ImageView_close", [this] { close(); });
}

void withPeaceWarning(UI& asking, std::function<void()> act)
{
    // Without a shield `act` runs at once, before this function returns. Otherwise it runs later,
    // on confirmation, or not at all, so it must not hold references to the caller's locals.
    if (player.getNewGuyGuard() == 0) return act();
    asking.addModalUI(make<UI_msgBoxRedBack>(getStrByID(5143), getStrByID(5144), getStrByID(confirm), getStrByID(cancel), std::move(act)));
}

UI_noBuildingNotice::UI_noBuildingNotice(const std::string& text, std::int64_t buildingSid, int level, const std::string& title,
                                         std::function<void()> callback)
{
    openPopup("noBuildingNotice.json", title.empty() ? getStrByID(noticeTitle) : title);
    label("Label_desc").setText(text);
    // The picture depends on the level too, so both must match. If no row does, the picture of the
    // layout stays.
    const UpgradeRow* row =
        game.data.upgrade.find([&](const UpgradeRow& r) { return r.buildSid == buildingSid && r.level == level; });
    if (row) widget<Image>("ImageView_building").setImage(config.dirUI.building + row->img);
    widget<Button>("ImageView_btn").setCaption(getStrByID(ok));
    confirmOn("ImageView_btn", std::move(callback));
}

// `item` is read during construction and not kept, so it need not outlive the call. The player's
// diamonds are not checked here; a caller who needs that must do it before or in the callback.
UI_goldCostConfirm::UI_goldCostConfirm(const std::string& desc, int num, const ItemRow& item, std::function<void()> callback)
{
    openPopup("goldCostConfirm.json", getStrByID(noticeTitle));
    label("Label_desc").setText(desc);
    label("Label_itemName").setText(item.name);
    label("Label_itemDesc").setText(item.desc);
    label("Label_itemNum").setText(player.getItemNum(item.sid));
    widget<Image>("ImageView_item").setImage(config.dirUI.itemPicture(item.sid));
    // The whole price: 3 of an item that sells at 50 show 150.
    label("Label_cost").setText(item.sale * num);
    widget<Button>("Button_ok").setCaption(getStrByID(confirm));
    widget<Button>("Button_cancel").setCaption(getStrByID(cancel));
    confirmOn("Button_ok", std::move(callback));
    onTap("Button_cancel", [this] { close(); });
}
