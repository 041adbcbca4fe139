/*
 * Loads the notice states once and applies changes locally before the server has answered. The
 * caller gets the request to send; its reply either announces the save or puts the old states
 * back.
 */
#include "dataMgr/pushConfigMgr.h"

#include "vq/msgCenter.h"

namespace {

// The server counts from 0, on, to 2, off.
int mirrored(std::int64_t state)
{
    // Turns 0, 1, 2 into 3, 2, 1 and back again, so it serves both directions. A missing state,
    // read as -1, gives 4 and fails the range check on loading.
    return PushConfigMgr::ON - static_cast<int>(state);
}

}  // namespace

void PushConfigMgr::httpReqRequestPushConfig()
{
    if (loaded) return vq::sendMsg<MSG::PUSH_CONFIG>(PushNews::AVAILABLE);
    if (std::exchange(asked, true)) return;
    vq::sendOperation(28, 1, {}, [this](const Record& reply) {
        // Cleared before the result is checked, so that a refused load can be asked for again.
        asked = false;
        if (vq::num(reply, "result", -1) != 0) return;
        for (const Record& row : vq::at(reply, "mobileSend")) {
            const int state = mirrored(vq::num(row, 1, -1));
            if (state >= OFF && state <= ON) config[vq::num(row, std::size_t{0})] = state;
        }
        loaded = true;
        vq::sendMsg<MSG::PUSH_CONFIG>(PushNews::AVAILABLE);
    });
}

std::optional<vq::HttpCmd> PushConfigMgr::httpReqChangePushConfig(const Config& wanted)
{
    Config before, sent;
    Record changes = Record::array();
    for (const auto& [sid, state] : wanted) {
        const auto present = config.find(sid);
        if (!loaded || present == config.end() || present->second == state) continue;
        before[sid] = std::exchange(present->second, state);
        sent[sid] = state;
        changes.push_back({sid, mirrored(state)});
    }
    if (sent.empty()) return {};
    return vq::operation(28, 2, {{"mobileSend", changes}}, [this, before, sent](const Record& reply) {
        if (vq::num(reply, "result", -1) == 0) vq::sendMsg<MSG::PUSH_CONFIG>(PushNews::SAVED);
        else refused(before, sent);
    });
}

void PushConfigMgr::refused(const Config& before, const Config& sent)
{
    // If OFF was sent and the player has since chosen SILENT, the refusal of OFF leaves SILENT in
    // place.
    for (const auto& [sid, state] : sent)
        if (config[sid] == state) config[sid] = before.at(sid);        // unless the player has changed it again
}
