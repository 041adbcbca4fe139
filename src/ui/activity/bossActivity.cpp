/*
 * Builds the hunt's page once, in the constructor: period, description and designs while the
 * manager has an event that the table knows, a notice otherwise, and below either of them the
 * rules. presentHunt() makes that choice and showHunt() adds to the same EventPage, so the order
 * of the calls is the order of the rows on the screen.
 */
#include "ui/activity/bossActivity.h"

#include "dataMgr/activity/bossActivityMgr.h"
#include "game.h"
#include "player.h"
#include "ui/activity/eventPage.h"
#include "ui/common/equipTile.h"
#include "ui/frame/fullScreenFrame.h"
#include "ui/smith/equipDesignDetail.h"
#include "vq/lang.h"
#include "vq/tables/allianceRows.h"
#include "vq/tables/itemRows.h"
#include "vq/text.h"

using vq::lang::getStrByID;

namespace {

// Null also when either time has other than three numbers, since showHunt() reads indexes 0 to 2
// of both without a check.
const BossActivityRow* presentHunt()
{
    const RankedEvent* event = player.bossActivityMgr->getActivity();
    const bool told = event && event->status != globalData::OPEN_STATUS::CLOSE;
    const BossActivityRow* row = told ? game.data.bossActivity.bySid(event->sid) : nullptr;
    return row && row->startTime.size() == 3 && row->endTime.size() == 3 ? row : nullptr;
}

}  // namespace

UI_bossActivity::UI_bossActivity()
{
    const auto frame = make<UI_fullScreenFrame>();
    frame->setTitle(getStrByID(11615));
    addChildUI(frame);
    const auto page = make<EventPage>(*player.bossActivityMgr, false);
    if (const BossActivityRow* hunt = presentHunt()) showHunt(*page, *hunt);
    else {
        page->title(11619);
        page->notice(11620);
    }
    static const struct { int title; std::vector<int> lines; } rules[] = {
        {11603, {11604, 11605, 11606, 11607, 11608}}, {11609, {11610, 11611}}, {11613, {11614}}};
    for (const auto& rule : rules) {
        page->title(rule.title);
        for (const int line : rule.lines) page->note({line});
    }
    addChildUI(page);
}

// The card holds the first four designs that the table knows, the button opens the whole list:
// with six known ones, four are pictured and six open. Unknown ids are skipped and take no place.
void UI_bossActivity::showHunt(EventPage& page, const BossActivityRow& hunt)
{
    constexpr std::size_t shown = 4;
    const IntList &from = hunt.startTime, &to = hunt.endTime;
    page.add(page.rows.period(hunt.title, vq::format(getStrByID(11601), from[0], from[1], from[2], to[0], to[1], to[2])));
    std::vector<const EquipRow*> designs;
    EventRows::Card card{.caption = getStrByID(11613)};
    for (const std::int64_t sid : hunt.equip) {
        const EquipRow* equip = game.data.equip.bySid(sid);
        if (!equip) continue;
        designs.push_back(equip);
        if (card.prizes.size() < shown) card.prizes.push_back({equip->name, equipPicture(sid), 1});
    }
    page.text(hunt.desc);
    page.add(page.rows.card(card));
    // The list is captured by copy because the local one is gone by the time of the tap.
    page.button(11602, [this, designs] { addChildUI(make<UI_equipDesignDetail>(designs)); });
}
