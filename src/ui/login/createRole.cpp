/*
 * Lets a new player choose a name and a portrait, and asks the server whether the name is free
 * while it is still being typed. The heartbeat compares the field with lastName and sends each
 * change through check, whose reply sets freeName and the verdict on screen. Only a name equal to
 * freeName can be confirmed. When the role is registered, the reply fills the player's data and
 * the loading screen goes on with enterGame.
 */
#include "ui/login/createRole.h"

#include "game.h"
#include "player.h"
#include "thirdSdk/sdkHelper.h"
#include "ui/frame/fullScreenFrame.h"
#include "ui/login/loading.h"
#include "vq/common.h"
#include "vq/lang.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {
constexpr int nameWidth = 16;
enum Text { TITLE = 5465, BIG_TITLE = 12806, TYPE_A_NAME = 12803, NAME_FREE = 12801, NAME_TAKEN = 12802 };
}

UI_createRole::UI_createRole(UI_loading* loading_) : loading(loading_)
{
    auto frame = make<UI_fullScreenFrame>(true);
    frame->setTitle(getStrByID(TITLE));
    frame->setBackEnabled(false);
    addChildUI(frame);
    openPlain("createRole.json");
    label("Label_title").setText(getStrByID(BIG_TITLE));
    label("Label_tip").setText(getStrByID(TYPE_A_NAME));
    widget("ImageView_check").setVisible(false);
    nameField = vq::uiHelper::labelBind2EditBox(label("Label_name"));
    nameField->setMaxLength(nameWidth);
    onTap("ImageView_left", [this] { turnSex(); });
    onTap("ImageView_right", [this] { turnSex(); });
    onTap("Button_ok", [this] { confirm(); });
    onTap("Button_cancel", [] { game.sdkHelper->logout(); });
    allowConfirm(false);
}

void UI_createRole::turnSex()
{
    // Swaps 1 and 2: 3 - 1 = 2 and 3 - 2 = 1. With two portraits, both arrows can share this.
    sex = 3 - sex;
    widget<Image>("ImageView_role").setImage(config.dirUI.login + (sex == 1 ? "man.png" : "woman.png"));
}

// The text input reports no end of editing, so the field is looked at every tick.
void UI_createRole::heartbeat(double dt)
{
    UI::heartbeat(dt);
    const std::string name = typedName();
    // A changed name disables the button at once, before its own check is answered. The test for
    // empty is needed because freeName is empty too until a name is found free.
    allowConfirm(!name.empty() && name == freeName);
    if (name != lastName) check(name);
}

// As it will be cut, also while the player is still typing.
std::string UI_createRole::typedName() const
{
    return vq::common::utf8_strSub(nameField->getString(), nameWidth);
}

void UI_createRole::check(const std::string& name)
{
    widget("Label_tip").setVisible(name.empty());
    widget("ImageView_check").setVisible(false);
    // Set before sending, or the heartbeat would ask again at every tick. An emptied field is
    // noted as well, so a late reply about the old name is dropped.
    lastName = name;
    if (name.empty()) return label("Label_tip").setText(getStrByID(TYPE_A_NAME));
    const Ref<UI> alive(this);
    vq::httpCmdSequence.send({.cmd = config.server.cmdCheckName, .data = {{"name", name}},
                              .callback = [this, alive, name](const Record& reply) {
                                  if (name != lastName) return;      // a newer question is on its way
                                  // Both values must say so; with any other reply the name counts
                                  // as taken.
                                  const bool free = vq::num(reply, "result") == 0 && vq::text(reply, "text") == "0";
                                  freeName = free ? name : "";
                                  showVerdict(free);
                              },
                              .hideLoading = showLoading(&widget("ImageView_check")), .mayBeRefused = true});
}

void UI_createRole::showVerdict(bool free)
{
    widget("Label_tip").setVisible(true);
    widget("ImageView_check").setVisible(true);
    widget<Image>("ImageView_check").setImage(config.dirUI.common + (free ? "right.png" : "icon_close.png"));
    label("Label_tip").setText(getStrByID(free ? NAME_FREE : NAME_TAKEN));
    // The field may have changed since the last tick, so it is compared once more.
    allowConfirm(free && typedName() == freeName);
}

void UI_createRole::allowConfirm(bool allowed)
{
    constexpr Color darkBlue{26, 60, 102}, GREY{76, 76, 76};
    auto& button = widget<Button>("Button_ok");
    button.setImage(config.dirUI.login + (allowed ? "btnLogin.png" : "btnRegist.png"));
    button.caption().setTextColor(allowed ? darkBlue : GREY);
    button.setTouchEnabled(allowed);
}

void UI_createRole::confirm()
{
    constexpr int roleSid = 1000;
    if (typedName() != freeName) return;
    operate(&widget("Button_ok"), 22, 5, {{"sid", roleSid + sex}, {"name", freeName}}, [this](const Record& reply) {
        player.initData(reply);
        close();
        loading->enterGame();
    }, [this](const Record&) {                      // somebody was faster
        // With freeName empty the heartbeat keeps the button disabled, and as lastName stays, the
        // name is not asked about again until it is edited.
        freeName.clear();
        showVerdict(false);
    });
}
