#pragma once

#include "engine/object.h"
#include "engine/services.h"
#include "thirdSdk/sdkHelper.h"

#include <functional>
#include <vector>

class Scene;
class UI;

// What all channels share: the way back to the login, the box that says why, and calls into the phone's native code.
class ChannelHelper : public SdkHelper
{
public:
    ChannelHelper();
    ~ChannelHelper() override;
    void logout() override;
    void onDisconnect(std::optional<std::int64_t> code) override;
    const Record& getLoginInfo() const override { return loginInfo; }
    void buyDiamonds(std::int64_t playerId, const std::string& productId, std::int64_t serverSid) override;
    void buyMallItem(std::int64_t itemSid, std::int64_t amount, const Record& permission) override;

protected:
    // Brings the channel's login screen up and then runs `shown`.
    virtual void showLoginScreen(std::function<void()> shown) = 0;
    virtual void relogin() = 0;                     // the button of a lost connection
    virtual void leaveChannel() {}                  // logs out of the channel itself
    virtual std::string activityClass() const { return {}; }

    // Changes to a login scene, behind clouds when another scene is shown, and puts the screen on it.
    void returnToLogin(std::function<engine::Ref<UI>()> makeScreen, std::function<void()> shown);
    void startLoading();                            // with the login record

    engine::NativeBridge::Result call(const std::string& method, const std::vector<std::string>& arguments = {},
                                      const std::string& signature = "()V") const;
    std::string callForText(const std::string& method) const;
    void onCallback(const std::string& method, std::function<void(const Record&)> callback) const;

    Record loginInfo = Record::object();

private:
    void showReason(std::int64_t code);
    static void resetSession();
    bool returning() const;
    engine::Ref<Scene> leaving;                     // the scene over which clouds are closing
};
