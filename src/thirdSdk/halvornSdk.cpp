/*
 * Logs the player in and sells mall items through the channel's Java side, whose answers come back
 * through the callbacks that init registers. A login answer becomes loginInfo, which later
 * supplies the platform code and name and the tokens for a payment. A purchase keeps its item in
 * payingItem until the pay callback reports it to the shop manager.
 */
#include "thirdSdk/halvornSdk.h"

#include "dataMgr/goldShopMgr.h"
#include "player.h"
#include "ui/ui.h"

namespace {
enum Platform { VH = 1, ZB = 2 };
}

void HalvornSdk::init()
{
    onCallback("platformSetLoginCallback", [this](const Record& result) { onLogin(result); });
    onCallback("tolvaneSetPayCallback", [this](const Record&) {
        // The exchange clears payingItem before the request goes out, so a second callback for the
        // same purchase finds 0 and sends nothing.
        if (payingItem != 0) player.goldShopMgr->httpReqFinishBuyItem(std::exchange(payingItem, 0));
    });
    loginInfo = Record::object();
    payingItem = 0;
}

void HalvornSdk::login(const Record& kind)
{
    // The signature is JNI for one int and no result; loginAuto passes 0.
    call("platformLogin", {vq::text(kind)}, "(I)V");
}

void HalvornSdk::onLogin(const Record& result)
{
    // Emptied first, so a failed login keeps no tokens of an earlier one. A missing err_code reads
    // as -1 and fails too.
    loginInfo = Record::object();
    if (vq::num(result, "err_code", -1) != 0) return showLoginScreen({});
    const auto platform = vq::num(result, "platform");
    loginInfo = {{"platform", platform}, {"uid", vq::text(result, "open_id")}, {"pf", vq::text(result, "pf")},
                 {"pfkey", vq::text(result, "pf_key")}, {"rytoken", vq::text(result, "ryToken")}};
    if (platform == VH) {
        loginInfo["pwd"] = loginInfo["pay_token"] = vq::text(result, "vh_access");
        loginInfo["vh_refresh"] = vq::text(result, "vh_refresh");
    } else if (platform == ZB) {
        loginInfo["pwd"] = vq::text(result, "zb_access");
        loginInfo["pay_token"] = vq::text(result, "zb_pay");
    }
    if (enterLoadingScene) enterLoadingScene(loginInfo);
    else startLoading();
}

void HalvornSdk::showLoginScreen(std::function<void()> shown)
{
    if (!enterLoginScene) return returnToLogin([] { return engine::make<UI>(); }, std::move(shown));
    enterLoginScene();
    if (shown) shown();
}

std::string HalvornSdk::getPlatformCode() const
{
    const auto platform = vq::num(loginInfo, "platform");
    return platform == VH ? "vh" : platform == ZB ? "zb" : "";
}

std::string HalvornSdk::getPlatformName() const
{
    const auto platform = vq::num(loginInfo, "platform");
    return platform == VH ? "Velmich" : platform == ZB ? "ZB" : "";
}

void HalvornSdk::buyMallItem(std::int64_t itemSid, std::int64_t amount, const Record&)
{
    payingItem = itemSid;
    const bool vh = vq::num(loginInfo, "platform") == VH;
    // An amount of 0 or less goes out as empty text.
    call("tolvanePay", {vq::text(loginInfo, "uid"), vq::text(loginInfo, "pay_token"), vh ? "hy_gameid" : "openid",
                        vh ? "vj_actoken" : "kp_actoken", vh ? "2" : "1", vq::text(loginInfo, "pf"),
                        vq::text(loginInfo, "pfkey"), amount > 0 ? std::to_string(amount) : ""});
}
