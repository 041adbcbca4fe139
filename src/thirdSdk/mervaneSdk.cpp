/*
 * Runs login and web payments for the publisher's channel, with a waiting screen in front of the
 * login until the channel reports itself ready. The init callback sets initFinished, login then
 * opens the login centre, and a good answer fills loginInfo with the account and facts about the
 * phone before loading starts.
 */
#include "thirdSdk/mervaneSdk.h"

#include "config.h"
#include "game.h"
#include "scene/scene.h"
#include "ui/login/loginMervane.h"
#include "vq/lang.h"

namespace {
constexpr int platform = 6;
}

void MervaneSdk::init()
{
    onCallback("setInitCallback", [this](const Record&) { initFinished = true; });
    onCallback("setLoginCallback", [this](const Record& result) { onLogin(result); });
    onCallback("setPayCallback", [](const Record&) {});
    loginInfo = Record::object();
}

bool MervaneSdk::isInitFinish() const
{
    // A restarted game counts as ready without waiting for the callback.
    return initFinished || game.isRestart;
}

void MervaneSdk::login()
{
    // Before the channel is ready the call is dropped, not queued, so the login has to be asked
    // for again.
    if (isInitFinish()) call("fenraLoginCenter");
}

void MervaneSdk::onLogin(const Record& result)
{
    // An answer with a failure code, or with none, leaves loginInfo untouched and starts no
    // loading.
    if (vq::num(result, "code", -1) != 0) return;
    loginInfo["uid"] = vq::text(result, "user_id");
    loginInfo["pwd"] = vq::text(result, "sign");
    loginInfo["type"] = vq::at(result, "type");
    loginInfo["platform"] = platform;
    loginInfo["langID"] = vq::lang::getCurrentLangID();
    if (config.debug != 0) loginInfo["debug"] = 1;
    loginInfo["source"] = callForText("getPhoneManufacturer");
    loginInfo["affiliate"] = callForText("getPhoneModel");
    loginInfo["registrationID"] = callForText("getRegistrationID");
    loginInfo["os"] = "Android os " + callForText("getSystemVersion");
    loginInfo["uniqueid"] = callForText("getUniqueid");
    startLoading();
}

void MervaneSdk::showLoginScreen(std::function<void()> shown)
{
    returnToLogin([] { return make<UI_loginMervane>(); }, std::move(shown));
}

void MervaneSdk::relogin()
{
    // The waiting screen logs in as soon as the channel is ready: at once, or later by itself.
    if (auto* waiting = game.curScene->findUI<UI_loginMervane>()) waiting->poll();
    else login();
}

std::string MervaneSdk::activityClass() const
{
    return game.className;
}

void MervaneSdk::buyDiamonds(std::int64_t playerId, const std::string& productId, std::int64_t serverSid)
{
    // The signature names three Java strings, so both numbers are sent as text.
    call("webPurchase", {std::to_string(playerId), productId, std::to_string(serverSid)},
         "(Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;)V");
}

void MervaneSdk::share()
{
    call("socialShare");
}
