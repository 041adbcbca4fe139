/*
 * Shows a server error in a box that stays until the player dismisses it. setInfo looks up the
 * notice and refuses entries not meant for this box; pop makes it visible, and both button and
 * frame end in done.
 */
#include "ui/hint/httpErrorHint.h"

#include "game.h"
#include "ui/frame/popFrame.h"
#include "vq/lang.h"
#include "vq/tables/systemRows.h"

using vq::lang::getStrByID;

UI_httpErrorHint::UI_httpErrorHint()
{
    root = engine::loadLayout(config.dirUI.root + "successBox.json");
    widget<engine::Button>("ImageView_btn").setCaption(getStrByID(5200));
    onTap("ImageView_btn", [this] { done(); });
    frame = make<UI_popFrame>(*root, getStrByID(5287));
    frame->setCloseEvent([this] { done(); });
    addChildUI(frame);
    addCCNode(root);
    layer->setVisible(false);
}

bool UI_httpErrorHint::setInfo(const Record& entry)
{
    constexpr int shown = 3;
    if (!vq::has(entry, "channel") || !vq::has(entry, "type")) return false;
    const auto code = [&](const char* field) { return static_cast<int>(vq::num(entry, field)); };
    // A result of -5 is looked up under 0, 0 whatever the channel and type.
    const int result = code("result");
    const NoticeRow* row = result < 0 ? game.data.noticeFor(result, 0, 0)          // common failures stand under no operation
                                      : game.data.noticeFor(result, code("channel"), code("type"));
    if (!row || row->show != shown) return false;
    label("Label_desc").setText(row->client);
    frame->setTitle(row->title);
    return true;
}

void UI_httpErrorHint::pop(std::function<void()> onDone_)
{
    onDone = std::move(onDone_);
    layer->setVisible(true);
}

void UI_httpErrorHint::done()
{
    layer->setVisible(false);
    // Emptied before the call, since next may pop this box again and store a new onDone. A
    // repeated tap finds nothing to call.
    if (const auto next = std::exchange(onDone, {})) next();
}
