/*
 * Stands in for the platform channel and the hint display so that tests can read back what reached
 * them. A login that ends has its code noted, after which the player and the command sequence are
 * set back to their beginnings. Hints and errors are gathered for as long as their recorder lives.
 */
#pragma once

#include "thirdSdk/sdkHelper.h"
#include "vq/hints.h"
#include "vq/httpCmd.h"
#include "vq/msgCenter.h"
#include "game.h"
#include "player.h"

#include <optional>
#include <string>
#include <vector>

// A channel that only notes how logins end.
class SilentChannel : public SdkHelper
{
public:
    std::vector<std::optional<std::int64_t>> disconnects;

    void init() override {}
    void loginAuto() override {}
    void login() override {}
    void login(const Record&) override {}
    void logout() override { reset(); }
    void onDisconnect(std::optional<std::int64_t> code) override
    {
        disconnects.push_back(code);
        reset();
    }
    const Record& getLoginInfo() const override { return record; }
    std::string getPlatformCode() const override { return "test"; }
    std::string getPlatformName() const override { return "test"; }
    void buyDiamonds(std::int64_t, const std::string&, std::int64_t) override {}
    void buyMallItem(std::int64_t, std::int64_t, const Record&) override {}

private:
    static void reset()
    {
        player.init();
        vq::httpCmdSequence.init();
    }
    Record record;
};

inline SilentChannel& useSilentChannel()
{
    // Moving the pointer into the game leaves the object where it is, so the returned reference
    // holds until game.sdkHelper is replaced.
    auto channel = std::make_unique<SilentChannel>();
    SilentChannel& result = *channel;
    game.sdkHelper = std::move(channel);
    return result;
}

// Notes the hints that the player would see, and the operations whose refusal he would read about.
struct HintsHeard {
    std::vector<Record> hints, errors;

    HintsHeard()
    {
        // Both lambdas keep this, so the object must stay in place until its destructor clears the
        // receivers.
        vq::hintReceivers = {[this](Record hint) { hints.push_back(std::move(hint)); },
                             [this](Record error) { errors.push_back(std::move(error)); }};
    }
    ~HintsHeard() { vq::hintReceivers = {}; }
};
