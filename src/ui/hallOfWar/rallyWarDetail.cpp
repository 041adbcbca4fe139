/*
 * Details of a rally that a member leads, found by its rally ID. The supporters' reply also brings
 * the number of open places; untaken rows up to that number get a join button, those beyond it an
 * unlock button. Unlocking asks for the cost first and, in another member's rally, also whose
 * rally shall get the place.
 */
#include "ui/hallOfWar/rallyWarDetail.h"

#include "dataMgr/buildingMgr.h"
#include "game.h"
#include "obj/alliance/alliance.h"
#include "obj/buildingKind.h"
#include "player.h"
#include "ui/common/dialogs.h"
#include "vq/common.h"
#include "vq/hints.h"
#include "vq/lang.h"

using namespace engine;
using vq::common::omitString;
using vq::lang::getStrByID;

namespace {

// Can be null, so both users check it before reading the row.
const ItemRow* placeItem()
{
    constexpr std::int64_t sid = 20701;
    return game.data.item.bySid(sid);
}

}  // namespace

UI_rallyWarDetail::UI_rallyWarDetail(std::int64_t rally_) : id(rally_)
{
    constexpr int shortName = 12, longName = 25;
    const RallyWar* war = rally();
    if (!war) {
        close();
        return;
    }
    const std::string& target = war->targetInfo.totalName.empty() ? war->targetCity : war->targetInfo.totalName;
    openDetail({.dataKind = dirtyType::ATTACK, .attacker = omitString(war->ownerInfo.name, shortName),
                .target = omitString(target, longName), .city = war->targetCity, .operation = 37, .id = id});
}

const RallyWar* UI_rallyWarDetail::rally() const
{
    return player.getAlliance()->getRallyWarByID(id);
}

void UI_rallyWarDetail::supportersKnown(const Record& reply)
{
    // The base calls this before it creates the rows, so showFreePlace() already compares with the
    // real number.
    places = vq::num(reply, "len");
}

void UI_rallyWarDetail::showFreePlace(Node& row, int place)
{
    // With 5 places and 3 supporters, rows 4 and 5 can be joined and row 6 offers unlocking.
    const bool open = place <= places;
    auto& button = row.get<Button>(open ? "Button_join" : "Button_unlock");
    button.setVisible(true);
    if (open) {
        // One player joins a rally once; with his soldiers in it the other open places stay
        // visible but disabled.
        button.setEnabled(!supports());
        return onTap(button, [this] { join(); });
    }
    button.setCaption(getStrByID(rally() && rally()->fellowID == player.getID() ? 1876 : 5457));
    onTap(button, [this, &button] { askToUnlock(button); });
}

void UI_rallyWarDetail::join()
{
    constexpr int noHallOfWar = 55, channel = 6, joinRally = 6;
    // Without a hall of war the error is shown at once and no march page opens.
    if (player.buildingMgr->getBuildingMaxLvBySid(buildingKind::hallOfWar) == 0) return vq::showHttpErrorMsg(noHallOfWar, channel, joinRally);
    sendSoldiers(globalData::MARCH_TYPE::DONATE, id);
}

void UI_rallyWarDetail::joined(std::int64_t soldiers)
{
    player.getAlliance()->joinAttack(id, soldiers);
}

// --- more places

void UI_rallyWarDetail::askToUnlock(Node& button)
{
    if (!placeItem()) return;
    addModalUI(make<UI_goldCostConfirm>(getStrByID(1192), 1, *placeItem(), [this, alive = Ref<UI>(this), &button] {
        // Looked up again, because the rally may have ended while the confirmation was open.
        const RallyWar* war = rally();
        if (!war) return;
        // In his own rally the player has nothing to choose, so the second popup is skipped.
        if (war->fellowID == player.getID()) return unlock(war->fellowID, button);
        addModalUI(make<UI_unlockWarSlot>(war->fellowID, [this, alive, &button](std::int64_t leader) { unlock(leader, button); }));
    }));
}

void UI_rallyWarDetail::unlock(std::int64_t leader, Node& button)
{
    operate(&button, allianceChannel, 39, {{"id", std::to_string(leader)}}, [this, leader](const Record&) {
        // The place may have gone to the player's own rally instead of the one shown. Only a place
        // for the shown rally's leader changes this page.
        if (!isValid() || !rally() || rally()->fellowID != leader) return;
        // Going from 5 to 6 turns row 6 from unlocking to joining, once showPlaces() has drawn it
        // again.
        ++places;
        showPlaces();
    });
}

UI_unlockWarSlot::UI_unlockWarSlot(std::int64_t leader, std::function<void(std::int64_t)> chosen)
{
    openPopup("unlockWarSlot.json", getStrByID(1193));
    // Both buttons show the same price and differ only in the ID they hand to chosen.
    for (const auto& [name, whose] : {std::pair("Button_own", player.getID()), {"Button_this", leader}}) {
        widget(name).get<Label>("Label_price").setText(placeItem() ? placeItem()->sale : 0);
        onTap(name, [this, chosen, whose = whose] {
            chosen(whose);
            close();
        });
    }
}
