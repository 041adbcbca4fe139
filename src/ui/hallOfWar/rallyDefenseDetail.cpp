/*
 * Details of a rally against one member, found by the defender's ID instead of a rally ID. The
 * constructor hands its differences to the base, which fetches the supporters and keeps the times.
 * Reinforcing goes through sendSoldiers(), and joined() then reports the soldiers to the alliance.
 */
#include "ui/hallOfWar/rallyDefenseDetail.h"

#include "obj/alliance/alliance.h"
#include "obj/buildingKind.h"
#include "player.h"
#include "ui/common/dialogs.h"
#include "vq/common.h"
#include "vq/lang.h"
#include "vq/text.h"

using vq::common::omitString;
using vq::lang::getStrByID;

UI_rallyDefenseDetail::UI_rallyDefenseDetail(std::int64_t defender_) : defender(defender_)
{
    constexpr int attackersName = 12, shortName = 8;
    const RallyWar* war = rally();
    if (!war) {
        close();
        return;
    }
    // In a supporter's row the name is column 1, so soldiers and arrival are columns 2 and 3.
    openDetail({.dataKind = dirtyType::DEFENSE, .attacker = omitString(war->ownerInfo.totalName, attackersName),
                .target = omitString(war->targetInfo.name, shortName), .city = omitString(war->targetCity, shortName), .operation = 38,
                .id = defender, .nameColumn = 1, .before = vq::format("【%s】", player.getAlliance()->getBaseInfo().name)});
    widget("Button_reinforce").setVisible(true);
    onTap("Button_reinforce", [this] { reinforce(); });
    showButton();
}

const RallyWar* UI_rallyDefenseDetail::rally() const
{
    return player.getAlliance()->getRallyDefenseByFellowID(defender);
}

void UI_rallyDefenseDetail::showButton()
{
    // Off for the defender himself and for a player who has already sent soldiers. Supporters
    // arrive later than the page, so this runs again once they are known.
    setEnabled("Button_reinforce", defender != player.getID() && !supports());
}

void UI_rallyDefenseDetail::reinforce()
{
    // A total of 0 has to be caught here: sendSoldiers() would find no room either, but shows a
    // different message.
    if (rally() && rally()->totalSoldier == 0)
        return addModalUI(make<UI_noBuildingNotice>(getStrByID(1254), buildingKind::embassy, 1, getStrByID(5076)));
    sendSoldiers(globalData::MARCH_TYPE::REINFORCE, 0);
}

void UI_rallyDefenseDetail::joined(std::int64_t soldiers)
{
    showButton();
    player.getAlliance()->joinDefense(defender, soldiers);
}
