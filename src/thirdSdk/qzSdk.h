/*
 * Declares the QZ channel, whose login can be handed to a scene of its own through two hooks:
 * enterLoginScene opens the scene and setStatus tells it how the login ended.
 */
#pragma once

#include "thirdSdk/channelHelper.h"

#include <functional>

// The channel QZ. Its own edition sets its login scene; without it the plain login scene shows.
class QzSdk : public ChannelHelper
{
public:
    enum Status { FAILED = 0, LOGGED_IN = 4 };
    // Gets true from loginAuto, relogin included, and false from showLoginScreen.
    std::function<void(bool firstEntry)> enterLoginScene;
    // When set, onLogin reports here and doesn't start loading itself.
    std::function<void(Status)> setStatus;          // of that scene

    void init() override;
    void loginAuto() override;
    void login() override { call("platformLogin"); }
    void login(const Record&) override { login(); }
    std::string getPlatformCode() const override { return "QZ"; }
    std::string getPlatformName() const override { return "QZ"; }
    void buyMallItem(std::int64_t itemSid, std::int64_t amount, const Record& permission) override;

protected:
    void showLoginScreen(std::function<void()> shown) override;
    void relogin() override { loginAuto(); }
    void leaveChannel() override { call("platformLogout"); }
    std::string activityClass() const override { return "com/qz/brastelm/pay/keldra/AppActivity"; }

private:
    void onLogin(const Record& result);
    std::int64_t payingItem = 0;
};
