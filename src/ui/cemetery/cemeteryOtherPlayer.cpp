/*
 * Shows another player's dead heroes on two tabs, from `heroes` once a list is there and from the
 * server before that. makePage returns its page at once, and the reply fills it later.
 */
#include "ui/cemetery/cemeteryOtherPlayer.h"

#include "ui/cemetery/gravesPage.h"
#include "vq/lang.h"

UI_cemeteryOtherPlayer::UI_cemeteryOtherPlayer(std::int64_t playerID_) : TabbedPage(2), playerID(playerID_)
{
    openTabs("cemetery.json", vq::lang::getStrByID(10307));
}

Ref<UI> UI_cemeteryOtherPlayer::makePage(int tab)
{
    constexpr int graves = 7;
    const Kind kind = tab == 1 ? FALLEN : EXECUTED;
    const auto page = make<GravesPage>();
    const auto show = [page, kind](const Record& list) {
        if (kind == FALLEN) page->showFallen(list);
        else page->showExecuted(list, false);
    };
    if (const auto known = heroes.find(kind); known != heroes.end()) {
        show(known->second);
        return page;
    }
    const Record fields{{"id", playerID}, {"subtype", static_cast<int>(kind)}};
    // `alive` holds this window until the reply, which writes into its map. A failed reply stores
    // nothing, so the next visit asks again.
    vq::HttpCmd request = vq::worldCommand(graves, 0, fields, [this, alive = Ref<UI>(this), kind, show](const Record& reply) {
        if (vq::num(reply, "result", -1) != 0) return;
        show(heroes[kind] = vq::at(reply, "kill"));
    });
    request.hideLoading = showLoading();
    vq::httpCmdSequence.send(std::move(request));
    return page;
}
