/*
 * Declares the channel whose login goes through a waiting screen: loginAuto only shows that
 * screen, and login opens the login centre once isInitFinish holds.
 */
#pragma once

#include "thirdSdk/channelHelper.h"

// The overseas publisher's channel.
class MervaneSdk : public ChannelHelper
{
public:
    void init() override;
    void loginAuto() override { showLoginScreen({}); }
    void login() override;                          // opens the publisher's login centre, once it is ready
    // The record is ignored; both forms open the same login centre.
    void login(const Record&) override { login(); }
    bool isInitFinish() const override;
    std::string getPlatformCode() const override { return "Qelvoro"; }
    std::string getPlatformName() const override { return "Qelvoro"; }
    void buyDiamonds(std::int64_t playerId, const std::string& productId, std::int64_t serverSid) override;
    void share();

protected:
    void showLoginScreen(std::function<void()> shown) override;
    void relogin() override;
    std::string activityClass() const override;

private:
    void onLogin(const Record& result);
    // Set by the init callback and not cleared again.
    bool initFinished = false;
};
