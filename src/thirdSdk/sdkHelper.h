#pragma once

#include "engine/app.h"
#include "vq/record.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

// The distribution channel: its login, its payments, and the way back to the login after a lost connection. Chosen once
// a start, kept in game.sdkHelper.
class SdkHelper
{
public:
    virtual ~SdkHelper() = default;
    virtual void init() = 0;                        // registers the channel's callbacks
    virtual void loginAuto() = 0;                   // the first login of a run
    virtual void login() = 0;                       // again, with what the channel knows
    virtual void login(const Record& loginInfo) = 0;   // with what the channel's login screen collected
    virtual bool isInitFinish() const { return true; }
    virtual void logout() = 0;
    // Back to the login screen, with a box that says why. No code: no box.
    virtual void onDisconnect(std::optional<std::int64_t> code) = 0;

    virtual const Record& getLoginInfo() const = 0;
    virtual std::string getPlatformCode() const = 0;   // selects the server list, the saved kingdom and the update host
    virtual std::string getPlatformName() const = 0;

    // Payments. A channel that doesn't sell in one of the two ways says so to the player.
    virtual void buyDiamonds(std::int64_t playerId, const std::string& productId, std::int64_t serverSid) = 0;
    virtual void buyMallItem(std::int64_t itemSid, std::int64_t amount, const Record& permission) = 0;
};

std::unique_ptr<SdkHelper> makeSdkHelper(engine::Platform platform);   // the publisher's on Android, else the development one
