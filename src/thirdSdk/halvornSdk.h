#pragma once

#include "thirdSdk/channelHelper.h"

#include <functional>

// The domestic channel. Its own edition sets the scenes it enters; without them the plain login scene shows.
class HalvornSdk : public ChannelHelper
{
public:
    std::function<void()> enterLoginScene;
    std::function<void(const Record& loginInfo)> enterLoadingScene;

    void init() override;
    void loginAuto() override { login(Record(0)); }
    void login() override { loginAuto(); }
    void login(const Record& kind) override;        // which of its two account systems
    std::string getPlatformCode() const override;
    std::string getPlatformName() const override;
    void buyMallItem(std::int64_t itemSid, std::int64_t amount, const Record& permission) override;

protected:
    void showLoginScreen(std::function<void()> shown) override;
    void relogin() override { loginAuto(); }
    void leaveChannel() override { call("platformLogout"); }
    std::string activityClass() const override { return "com/halvorn/pexa/dorventhali/AppActivity"; }

private:
    void onLogin(const Record& result);
    std::int64_t payingItem = 0;                    // 0: no payment in progress
};
