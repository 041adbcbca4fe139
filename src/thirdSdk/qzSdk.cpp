/*
 * Handles login and mall payments of the channel QZ. A login answer rebuilds loginInfo and then
 * goes either to the edition's own scene through setStatus or straight to loading. A payment
 * combines the order number and price of the permission record with the shop manager's item texts,
 * and a paid answer makes the shop request its data again.
 */
#include "thirdSdk/qzSdk.h"

#include "dataMgr/goldShopMgr.h"
#include "dataMgr/serverMgr.h"
#include "player.h"
#include "ui/ui.h"

#include <cmath>

void QzSdk::init()
{
    onCallback("setLoginCallback", [this](const Record& result) { onLogin(result); });
    onCallback("setPayCallback", [this](const Record& result) {
        if (vq::num(result, "err_code", -1) == 0) player.goldShopMgr->httpReqRequestData();
        payingItem = 0;
    });
    loginInfo = Record::object();
    payingItem = 0;
}

void QzSdk::loginAuto()
{
    if (enterLoginScene) enterLoginScene(true);
    else showLoginScreen({});
}

void QzSdk::onLogin(const Record& result)
{
    constexpr int platform = 4;
    loginInfo = Record::object();
    const bool success = vq::num(result, "err_code", -1) == 0;
    if (success)
        loginInfo = {{"uid", vq::text(result, "openid")}, {"nick", vq::text(result, "nick")},
                     {"gender", vq::at(result, "gender")}, {"platform", platform}};
    // With setStatus set, loading is not started here: the scene gets the result, failures
    // included. Without it a failure only leaves loginInfo empty.
    if (setStatus) setStatus(success ? LOGGED_IN : FAILED);
    else if (success) startLoading();
}

void QzSdk::showLoginScreen(std::function<void()> shown)
{
    if (!enterLoginScene) return returnToLogin([] { return engine::make<UI>(); }, std::move(shown));
    enterLoginScene(false);
    if (shown) shown();
}

void QzSdk::buyMallItem(std::int64_t itemSid, std::int64_t, const Record& permission)
{
    payingItem = itemSid;
    const GoldShopItem item = player.goldShopMgr->getItemInfo(itemSid);
    // The price goes out in hundredths, rounded because 19.99 * 100 is slightly below 1999 in a
    // double and cutting it off would give 1998.
    call("qzPay", {std::to_string(vq::num(permission, "orderId")),
                   std::to_string(std::llround(vq::real(permission, "price") * 100)), std::to_string(itemSid), item.name,
                   item.desc, player.serverMgr->getMyServerAddress() + "action/qzpay", "keldra pay"});
}
