/*
 * Shows the month's sign-in calendar and the row of boxes for consecutive days, and performs
 * today's sign-in. The constructor lays out what stays fixed; showSigned then sets what the
 * sign-in changes and runs again after the reply. A tap on today's cell and the button below lead
 * to the same press.
 */
#include "ui/gift/signin.h"

#include "dataMgr/signinMgr.h"
#include "game.h"
#include "player.h"
#include "ui/common/cellRows.h"
#include "ui/common/grid.h"
#include "vq/hints.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"
#include "vq/text.h"
#include "vq/uiEffect.h"
#include "vq/uiHelper.h"

using namespace engine;
using vq::lang::getStrByID;

UI_signin::UI_signin()
{
    openPage("sign.json", getStrByID(11001));
    label("Label_text").setText(getStrByID(11007));
    label("Label_tips").setText(getStrByID(11009));
    Node& strip = widget("Panel_streak");
    // The reference must be taken before the removal, or the pattern could be destroyed together
    // with its place in the strip.
    const Ref<Node> box = &strip.get("Panel_box");
    box->removeFromParent();
    strip.addChild(makeGrid(*box, SigninMgr::boxes, SigninMgr::boxes, [](Node& each, int n) {
        // Box 1 stands for two days in a row, box 2 for three; the last has words of its own.
        each.get<Label>("Label_days").setText(n < SigninMgr::boxes ? vq::format(getStrByID(11003), n + 1) : getStrByID(11008));
    }));
    constexpr int week = 7;
    CellRows days(list("ListView_root"), "signDay.json", week);
    for (int day = 1; day <= player.signinMgr->getData().max; ++day) showDay(days.add(), day);
    onTap("Image_close2", [this] { press(); });
    showSigned();
}

void UI_signin::showDay(Node& cell, int day)
{
    constexpr Color green{60, 130, 16};
    const SigninMgr& calendar = *player.signinMgr;
    // A day without a gift keeps the picture of the page.
    if (const std::int64_t gift = calendar.giftOf(day)) cell.get<Image>("Image_reward").setImage(config.dirUI.itemPicture(gift));
    auto& caption = cell.get<Label>("Label_desc");
    caption.setText(calendar.isFirstWeek(day) ? getStrByID(11011) : std::to_string(day));
    if (calendar.isFirstWeek(day)) caption.setTextColor(green);

    const int present = calendar.getData().day;
    cell.get("Image_state").setVisible(day < present);
    // Past days show the page's own mark, and only a missed one has it replaced by the cross.
    // Today's mark is left to showSigned.
    if (day < present && !calendar.signedOn(day)) cell.get<Image>("Image_state").setImage(config.dirUI.common + "icon_close.png");
    if (day != present) return;
    // Stays null if the present day is not among the days shown, so users of it must check.
    today = &cell;
    onTap(cell, [this] { press(); });
}

// What depends on today's sign-in.
void UI_signin::showSigned()
{
    const bool done = player.signinMgr->isSign();
    widget<Button>("Image_close2").setCaption(getStrByID(done ? 11006 : 11010));
    if (today) {
        today->setTouchEnabled(!done);
        today->get("Image_state").setVisible(done);
        vq::uiEffect::loopIn(today->get("Panel_glow"), !done, {"common", "signClick", 30, 1.0 / 15});
    }
    showBoxes();
}

// The current box glows before the sign-in and is open afterwards.
void UI_signin::showBoxes()
{
    const int current = player.signinMgr->currentBox();
    const bool done = player.signinMgr->isSign();
    // The bar runs from box to box: the first gives 0 percent and the last 100. With no current
    // box it keeps its value.
    if (current > 0) widget<ProgressBar>("ProgressBar_day").setPercent((current - 1) * 100.0 / (SigninMgr::boxes - 1));
    // The copies in the grid keep the pattern's name, so finding one of them leads through its
    // parent to all; the tag holds the box's number.
    for (const Ref<Node>& box : widget("Panel_box").parent()->children()) {
        const int n = box->tag();
        // With box 3 current, 1 and 2 are open, and 3 joins them once today is signed.
        const bool open = n < current || (n == current && done);
        box->get<Image>("Image_box").setImage(config.dirUI.common + (open ? "signIn_box_open.png" : "signIn_box.png"));
        vq::uiEffect::loopIn(box->get("Panel_glow"), n == current && !done, {"common", "signBox", 18, 0.1});
    }
}

void UI_signin::press()
{
    // After the sign-in the same button serves to close the dialog.
    if (player.signinMgr->isSign()) return close();
    operate(&widget("Image_close2"), 22, 7, {}, [this](const Record& reply) { signedIn(reply); });
}

void UI_signin::signedIn(const Record& reply)
{
    constexpr int daily = 5001, inARow = 5002;
    const auto tell = [&reply](const char* field, int hint) {
        // A missing or zero sid means no such reward, and no hint is shown.
        if (const std::int64_t sid = vq::num(reply, field)) {
            const ItemRow* item = game.data.item.bySid(sid);
            vq::showMsg(hint, item ? item->name : "", 1);
        }
    };
    // Must come before showSigned and the message, since both the page and the gift list read
    // isSign() from this record.
    if (vq::num(reply, "sid") != 0) player.signinMgr->signIn();
    showSigned();
    tell("sid", daily);
    tell("id", inARow);
    vq::sendMsg<MSG::SIGN_IN>();
    vq::uiHelper::playSound("sign.wav");
}
