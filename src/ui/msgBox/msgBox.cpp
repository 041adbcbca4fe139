/*
 * Builds the message boxes and runs their callbacks when they go. MsgBoxBase fills the layout and
 * notes whether OK was tapped; onRemove then picks one of the two callbacks, so the cancel button
 * and other ways of closing end alike. The subclasses choose the layout, the frame and whether the
 * callback comes before or after the removal.
 */
#include "ui/msgBox/msgBox.h"

#include "ui/frame/popFrame.h"
#include "ui/shop/goldShop.h"
#include "vq/lang.h"

using namespace engine;
using vq::lang::getStrByID;

BoxText::BoxText(int id) : std::string(getStrByID(id)) {}

MsgBoxBase::MsgBoxBase(const std::string& layout, bool framed, const MsgBoxTexts& texts, Callback onOK_, Callback onCancel_,
                       Order order_)
    : onOK(std::move(onOK_)), onCancel(std::move(onCancel_)), order(order_)
{
    root = loadLayout(config.dirUI.root + layout);
    auto& okButton = widget<Button>("Button_ok");
    auto& cancelButton = widget<Button>("Button_cancel");
    if (!texts.ok.empty()) okButton.setCaption(texts.ok);
    if (!texts.cancel.empty()) {
        cancelButton.setCaption(texts.cancel);
    } else {
        // The button's position counts within root, so root's x is taken off: with root at 100,
        // the single button goes to 220.
        constexpr double middle = 320;   // of the design width
        cancelButton.setVisible(false);
        okButton.setPosition(middle - root->position().x, okButton.position().y);
    }
    Label& description = label("Label_desc");
    if (!texts.text.empty()) description.setText(texts.text);
    if (description.lineCount() > 1) description.setAlign(Align::left);
    onTap(okButton, [this] {
        // Must be set before close, because onRemove reads it to choose the callback.
        ok = true;
        close();
    });
    onTap(cancelButton, [this] { close(); });
    if (framed) addChildUI(make<UI_popFrame>(*root, texts.title));
    addCCNode(root);
}

void MsgBoxBase::onRemove()
{
    // Moved into a local, the callback outlives the removal, and a second call would find it
    // empty.
    const Callback callback = ok ? std::exchange(onOK, {}) : std::exchange(onCancel, {});
    if (order == Order::removalFirst) UI::onRemove();
    if (callback) callback();
    if (order == Order::callbackFirst) UI::onRemove();
}

UI_msgBox::UI_msgBox(const MsgBoxTexts& texts, Callback onOK, Callback onCancel)
    : MsgBoxBase("msgBox.json", true, texts, std::move(onOK), std::move(onCancel), Order::removalFirst)
{
}

void UI_msgBox::ask(UI& asking, int title, const BoxText& text, Callback onOK)
{
    const MsgBoxTexts texts{getStrByID(title), text, getStrByID(1209), getStrByID(2412)};
    // The call does not use the captured reference; it keeps the asking screen alive as long as
    // the box holds its callback.
    asking.addModalUI(make<UI_msgBox>(texts, [alive = Ref<UI>(&asking), onOK = std::move(onOK)] { onOK(); }));
}

void UI_msgBox::tell(UI& asking, int title, const BoxText& text)
{
    asking.addModalUI(make<UI_msgBox>(MsgBoxTexts{getStrByID(title), text, getStrByID(1209), {}}));
}

void UI_msgBox::askTwice(UI& asking, const MsgBoxTexts& first, const std::string& second, Callback onOK)
{
    MsgBoxTexts again = first;
    again.text = second;
    // Only OK on the first box opens the second, and onOK waits for OK there; cancelling either
    // does nothing.
    asking.addModalUI(make<UI_msgBox>(first, [asking = Ref<UI>(&asking), again, onOK = std::move(onOK)] {
        asking->addModalUI(make<UI_msgBox>(again, [asking, onOK] { onOK(); }));
    }));
}

void UI_msgBox::showCommonMsg(UI& asking)
{
    // A plain reference is enough here, since ask holds the screen while the question is open.
    ask(asking, 2826, 2827, [&asking] {
        asking.addUI(make<UI_goldShop>());
        asking.close();
    });
}

UI_warningMsgBox::UI_warningMsgBox(const MsgBoxTexts& texts, Callback onOK, Callback onCancel)
    : MsgBoxBase("warningMsgBox.json", true, texts, std::move(onOK), std::move(onCancel), Order::callbackFirst)
{
}

UI_msgBoxWithGirl::UI_msgBoxWithGirl(const MsgBoxTexts& texts, Callback onOK, Callback onCancel, bool white)
    : MsgBoxBase("msgBoxWithGirl.json", false, texts, std::move(onOK), std::move(onCancel), Order::callbackFirst)
{
    Label& description = label("Label_desc");
    if (white) description.setTextColor({255, 255, 255});
    // Measured once the base constructor has set the text. A text 40 high makes root 40 taller,
    // lowers its y by 20 and raises the text's y within it by 40.
    const double height = description.textSize().height;
    root->setSize(root->size().width, root->size().height + height);
    root->setPosition(root->position() - Vec{0, height / 2});
    description.setPosition(description.position() + Vec{0, height});
}
