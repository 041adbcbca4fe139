/*
 * Lists the kinds of boost from the uiBufManager table and shows how long each still runs. Rows
 * are built from a template when the list asks for them, and each heartbeat then refreshes the
 * rows built so far. They keep pointers into the table, so it must not move while the page is
 * open.
 */
#include "ui/common/bufManager.h"

#include "dataMgr/bufManager/bufManager.h"
#include "game.h"
#include "obj/cdBox.h"
#include "player.h"
#include "ui/item/commonItem.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/uiHelper.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

struct TimeLeft {
    std::int64_t left = 0, total = 0;
};

// Finds the boost that ends last. At server time 1000, ends of 990, 1030 and 1090 give 90 left,
// along with that boost's own total. Expired ones can't beat the initial 0, so with nothing
// running both values are 0.
TimeLeft longest(const std::vector<Buff>& buffs)
{
    TimeLeft best;
    for (const Buff& buff : buffs)
        if (const auto left = buff.endTime - player.getServerTime(); left > best.left) best = {left, buff.total_cd};
    return best;
}

TimeLeft timeLeft(const UiBufManagerRow& kind)
{
    // The order gives the values 0, 1 and 2 that the table's position column is compared with.
    enum Source { ITEMS, COUNTDOWN, SPECIAL };
    switch (kind.position) {
    case ITEMS: return longest(player.bufManager->getBufByAttrID(kind.attrID));
    case SPECIAL: return longest(player.bufManager->getSpBufBySpID(kind.attrID));
    case COUNTDOWN: {
        const CdInfo& countdown = player.cdBox->getCDInfo(kind.cdType);
        return {countdown.cd, countdown.total_cd};
    }
    default: return {};
    }
}

}  // namespace

UI_bufManagerUI::UI_bufManagerUI()
{
    constexpr int rowsAtOnce = 3;
    openPage("bufManager.json", getStrByID(5282));
    pattern = list("ListView_boosts").takeTemplate("Panel_boost");
    vq::uiHelper::listViewLoadHelper(list("ListView_boosts"), [this](int index) { return makeRow(index); },
                                     pattern->size().height, rowsAtOnce)
        ->initShow();
}

Ref<Node> UI_bufManagerUI::makeRow(int index)
{
    // Indexes start at 1, so the last valid one equals the table's size; beyond it there is no
    // row.
    if (index > std::ssize(game.data.uiBufManager)) return nullptr;
    const UiBufManagerRow& kind = game.data.uiBufManager[static_cast<std::size_t>(index - 1)];
    const Ref<Node> row = pattern->clone();
    row->setTag(static_cast<int>(kind.sid));
    row->get<Image>("Image_icon").setImage(config.dirUI.itemPicture(kind.id * 10));
    row->get<Label>("Label_name").setText(kind.name);
    row->get<Label>("Label_desc").setText(kind.desc);
    onTap(*row, [this, &kind] {
        if (const ItemRow* item = game.data.item.bySid(kind.id))
            addUI(make<UI_commonItemByType>(item->itemType, kind.name, kind.hint, kind.salePos));
    });
    // Enters the row for the heartbeat and fills in its time at once.
    updateInfo(rows.emplace_back(&kind, row));
    return row;
}

void UI_bufManagerUI::heartbeat(double dt)
{
    UI::heartbeat(dt);
    for (const Shown& shown : rows) updateInfo(shown);
}

void UI_bufManagerUI::updateInfo(const Shown& shown)
{
    const TimeLeft time = timeLeft(*shown.kind);
    shown.row->get("Panel_time").setVisible(time.left > 0);
    if (time.left <= 0) return;
    shown.row->get<ProgressBar>("Bar_time").setShare(time.left, time.total);
    shown.row->get<Label>("Label_time").setText(getStrByID(5284) + vq::datetime::strTime(time.left));
}
