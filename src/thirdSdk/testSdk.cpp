/*
 * Takes whatever the login form collected as loginInfo and starts loading, and reports a mall
 * purchase to the shop as finished without any payment step.
 */
#include "thirdSdk/testSdk.h"

#include "dataMgr/goldShopMgr.h"
#include "player.h"
#include "ui/login/loginTest.h"

void TestSdk::login(const Record& info)
{
    loginInfo = info;
    startLoading();
}

void TestSdk::showLoginScreen(std::function<void()> shown)
{
    returnToLogin([] { return make<UI_loginTest>(); }, std::move(shown));
}

void TestSdk::buyMallItem(std::int64_t itemSid, std::int64_t, const Record&)
{
    player.goldShopMgr->httpReqFinishBuyItem(itemSid);
}
