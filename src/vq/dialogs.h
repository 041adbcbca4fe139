#pragma once

#include <cstdint>
#include <functional>
#include <string>

// Dialogs that the player's state opens without knowing a screen. The scene layer sets what shows them; until then they
// are dropped. Texts are already in the player's language.
namespace vq {

struct DialogReceivers {
    std::function<void(const std::string& title, const std::string& text)> successBox;
    std::function<void(const std::string& title, const std::string& text, const std::string& ok)> muteWarning;
    std::function<void(const std::string& title, const std::string& text, const std::string& ok, const std::string& cancel,
                       std::function<void()> onOK)>
        msgBox;
    std::function<void(const std::string& title, const std::string& text, std::int64_t buildingSid, int level)> noBuildingNotice;
    std::function<void(std::int64_t memberId)> sourceHelp;          // the transport of resources to an allied player
};
extern DialogReceivers dialogReceivers;

}  // namespace vq
