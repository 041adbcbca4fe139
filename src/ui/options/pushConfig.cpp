/*
 * Lets the player set each kind of push notice to off, silent or on. The constructor requests the
 * settings, and fill builds the rows once news says they are available. Sliders change the copy in
 * `chosen`, which onRemove compares through the manager and sends if a command results.
 */
#include "ui/options/pushConfig.h"

#include "game.h"
#include "player.h"
#include "vq/lang.h"
#include "vq/tables/systemRows.h"

using namespace engine;

namespace {

int stopOf(int state)
{
    return (state - PushConfigMgr::OFF) * 50;
}

int stateNear(int percent)
{
    // 29 is still OFF, 30 to 69 is SILENT, and 70 is ON.
    return percent < 30 ? PushConfigMgr::OFF : percent < 70 ? PushConfigMgr::SILENT : PushConfigMgr::ON;
}

}  // namespace

UI_pushConfig::UI_pushConfig()
{
    openPage("pushConfig.json", vq::lang::getStrByID(10707));
    pattern = list("ListView_kinds").takeTemplate("Panel_kind");
    listen<MSG::PUSH_CONFIG>([this](PushNews news) {
        if (news == PushNews::AVAILABLE) fill();
    });
    player.pushConfigMgr->httpReqRequestPushConfig();
}

void UI_pushConfig::fill()
{
    list("ListView_kinds").clear();
    chosen = player.pushConfigMgr->getPushConfig();
    for (const PushConfigRow& kind : game.data.pushConfig) {
        // Kinds absent from the received settings get no row.
        if (!chosen.contains(kind.sid)) continue;
        const Ref<Node> row = pattern->clone();
        row->get<Label>("Label_name").setText(kind.name);
        row->get<Label>("Label_desc").setText(kind.desc);
        auto& slider = row->get<Slider>("Slider_state");
        slider.setPercent(stopOf(chosen[kind.sid]));
        slider.onChanged([this, &slider, sid = kind.sid](int percent) {
            chosen[sid] = stateNear(percent);
            // Moves the slider from where it was let go to the stop of the chosen state.
            slider.setPercent(stopOf(chosen[sid]));
        });
        list("ListView_kinds").append(row);
    }
}

void UI_pushConfig::onRemove()
{
    if (std::optional<vq::HttpCmd> change = player.pushConfigMgr->httpReqChangePushConfig(chosen)) {
        change->hideLoading = showLoading();
        vq::httpCmdSequence.send(std::move(*change));
    }
    UI::onRemove();
}
