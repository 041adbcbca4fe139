/*
 * A login form with an account and a password, both filled in from the local settings. A login
 * first stores what was typed and then hands it to the SDK helper together with the language and a
 * fixed platform number.
 */
#include "ui/login/loginTest.h"

#include "game.h"
#include "player.h"
#include "thirdSdk/sdkHelper.h"
#include "vq/lang.h"

using vq::lang::getStrByID;
using vq::uiHelper::labelBind2EditBox;

UI_loginTest::UI_loginTest()
{
    constexpr int accountWidth = 8, passwordWidth = 12;
    openPlain("loginUi.json");
    const Player::LocalSettings& saved = player.getLocalSettings();
    account = labelBind2EditBox(label("Label_account"));
    account->setMaxLength(accountWidth);
    account->setString(saved.uid);
    password = labelBind2EditBox(label("Label_password"), true);
    password->setMaxLength(passwordWidth);
    password->setString(saved.pwd);
    widget<engine::Button>("Button_login").setCaption(getStrByID(12804));
    widget<engine::Button>("Button_register").setCaption(getStrByID(12805));
    onTap("Button_login", [this] { login(); });
    onTap("Button_register", [] {});
    game.services.audio->playMusic("sound/login.mp3");
}

void UI_loginTest::login()
{
    constexpr int platform = 3;
    // Either field left empty ends the attempt before anything is saved or sent.
    if (account->getString().empty()) return label("Label_error").setText(getStrByID(10402));
    if (password->getString().empty()) return label("Label_error").setText(getStrByID(10403));
    Player::LocalSettings& saved = player.getLocalSettings();
    // A different account also replaces the saved name, which belonged to the earlier one; the
    // same account keeps its name.
    if (account->getString() != saved.uid) saved.uid = saved.name = account->getString();
    saved.pwd = password->getString();
    player.flushLocalSettings();
    game.sdkHelper->login({{"uid", saved.uid}, {"pwd", saved.pwd}, {"langID", vq::lang::getCurrentLangID()},
                           {"platform", platform}});
}
