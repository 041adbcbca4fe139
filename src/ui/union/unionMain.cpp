/*
 * Fills the common home page with the player's own alliance: what its head shows, what each tile
 * opens, and two more badges. The head follows changes of the base information, the badges those
 * of the counts, both through UnionDataUse.
 */
#include "ui/union/unionMain.h"

#include "obj/alliance/unionDataUse.h"
#include "player.h"
#include "ui/union/shop/unionShopMain.h"
#include "ui/union/unionHelp.h"
#include "ui/union/unionInfoProp.h"
#include "ui/union/unionSourceHelp.h"
#include "ui/union/unionText.h"

#include <algorithm>

UI_unionMain::UI_unionMain()
{
    alliance.prepare(dirtyType::BASEINFO, [this] { showAlliance(); });
    // Comes last, when the object is a UI_unionMain, so that the callbacks reach the showCounts()
    // below.
    follow();
}

void UI_unionMain::openTile(Tile tile)
{
    const Alliance& mine = *player.getAlliance();
    switch (tile) {
    case WAR: return openHallOfWar();
    case SHOP: return addUI(make<UI_unionShopMain>());
    case REINFORCE: return addUI(make<UI_unionSourceHelp>(UI_unionSourceHelp::SOLDIERS));
    case AID: return addUI(make<UI_unionSourceHelp>(UI_unionSourceHelp::RESOURCES));
    case PROPERTIES: return addUI(make<UI_unionInfoProp>(mine.getUnionID(), mine.getMembers()));
    case HELP: return addUI(make<UI_unionHelp>());
    }
}

void UI_unionMain::showAlliance()
{
    const UnionBaseInfo& info = player.getAlliance()->getBaseInfo();
    // Designated initializers must keep the order in which Head declares its members, hence
    // `power` after the texts.
    show({.icon = info.icon, .name = info.name, .leader = info.chairman, .members = memberCount(info.memNum),
          .language = languageName(player.getAlliance()->getUnionLanguage()), .message = info.message, .power = info.power,
          .giftLevel = info.giftLevel});
}

void UI_unionMain::showCounts()
{
    UnionHome::showCounts();
    const Alliance& mine = *player.getAlliance();
    showCount("Badge_applicants", mine.getUnionHomePageInfo().applicant);
    // Counts only what can be claimed at the present server time: of five gifts with two
    // claimable, the badge shows 2.
    showCount("Badge_gift", std::ranges::count_if(mine.getUnionGift(), [](const UnionGift& gift) {
        return gift.claimable(player.getServerTime());
    }));
}
