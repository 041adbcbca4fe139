#pragma once

#include "vq/httpCmd.h"

#include <cstdint>
#include <functional>

// First step of sending resources to an allied player: both need a market, and the player confirms. Then the transport
// opens, and `onOpened` hears of it. `showLoading` turns a spinner while the server is asked.
namespace resourceHelpMgr {

void sendCmd(std::int64_t playerId, std::function<void()> onOpened = {},
             const vq::ShowLoading& showLoading = {});

}  // namespace resourceHelpMgr
