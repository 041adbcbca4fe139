/*
 * Chooses the item that pays for moving the city, sends the move and applies the reply. A caller
 * takes a step from payment() and passes it to send(), which adds the target; settled() then
 * records the new place with the server manager. armiesAreHome() is a separate check that send()
 * doesn't make itself.
 */
#include "ui/bigMap/cityMove.h"

#include "dataMgr/buildingMgr.h"
#include "dataMgr/marchMgr.h"
#include "game.h"
#include "obj/buildingKind.h"
#include "player.h"
#include "ui/msgBox/msgBox.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"
#include "vq/tables/systemRows.h"

using vq::lang::getStrByID;

namespace cityMove {

ItemStep payment(Order order)
{
    constexpr int youngCastle = 5;
    static const ItemRow unknown;                           // of a table that lacks the row: the server refuses it
    // A move within the kingdom may use a beginner's item at any castle level, a change of kingdom
    // just up to level 5. With one such item held, a level 5 castle pays with 20304 and a level 6
    // castle with 20303.
    const bool beginner = order == MOVE || player.buildingMgr->getBuildingMaxLvBySid(buildingKind::mainBuilding) <= youngCastle;
    Item sid = order == MOVE ? WITHIN_KINGDOM : TO_NEW_KINGDOM;
    if (beginner && player.getItemNum(FOR_BEGINNERS) > 0) sid = FOR_BEGINNERS;
    const ItemRow* found = game.data.item.bySid(sid);
    const ItemRow& item = found ? *found : unknown;
    ItemStep step(item, ItemStep::useOrBuy(item));
    step.channel = 22;
    step.type = order;
    step.hint = false;
    return step;
}

bool armiesAreHome(UI& asking, int refusal)
{
    if (player.marchMgr->getFieldArmyNum() == 0) return true;
    UI_msgBox::tell(asking, 6034, refusal);
    return false;
}

void send(UI& asking, engine::Node& tapped, ItemStep payment, const TileInfo& target, vq::ReplyFn done)
{
    const ServerListRow* kingdom = player.serverMgr->getServerByPos(target.position.kx, target.position.ky);
    // On nobody's land nothing is sent and done is never called.
    if (!kingdom) return;
    payment.fields.update(Record{{"k", kingdom->sid}, {"x", target.position.x}, {"y", target.position.y}});
    // alive keeps the asking dialog in existence for as long as the request holds this handler, so
    // done may still use it.
    vq::HttpCmd request = payment.request([alive = Ref<UI>(&asking), done](const Record& reply) { done(reply); });
    request.hideLoading = asking.showLoading(&tapped);
    vq::httpCmdSequence.send(std::move(request));
}

void settled(const Record& reply, const TileInfo& target)
{
    const ServerListRow* kingdom = player.serverMgr->getServerByPos(target.position.kx, target.position.ky);
    // The coordinates in the reply come first; those of the target stand in for any that it lacks.
    player.serverMgr->moveCity(static_cast<int>(vq::num(reply, "x", target.position.x)), static_cast<int>(vq::num(reply, "y", target.position.y)),
                               kingdom ? kingdom->sid : 0, true);
}

}  // namespace cityMove
