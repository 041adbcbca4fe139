#pragma once

#include "thirdSdk/channelHelper.h"

// The development channel: an account and a password typed into a form; purchases count as paid at once.
class TestSdk : public ChannelHelper
{
public:
    void init() override {}
    void loginAuto() override { showLoginScreen({}); }
    void login() override { startLoading(); }
    void login(const Record& info) override;
    std::string getPlatformCode() const override { return "test"; }
    std::string getPlatformName() const override { return "测试平台"; }
    void buyMallItem(std::int64_t itemSid, std::int64_t amount, const Record& permission) override;

protected:
    void showLoginScreen(std::function<void()> shown) override;
    void relogin() override { startLoading(); }
};
