/*
 * Gathers what the shared unit pop-up needs to describe one kind of trap and dismiss some of it.
 * infoOf() joins the player's stock with the trap table, and trapTexts() supplies the wording,
 * which the training pop-up uses too.
 */
#include "ui/wall/trapInfo.h"

#include "dataMgr/soldierManager.h"
#include "dataMgr/trapManager.h"
#include "game.h"
#include "player.h"
#include "vq/lang.h"
#include "vq/tables/armyRows.h"
#include "vq/text.h"

using vq::lang::getStrByID;

namespace {

UnitInfo infoOf(std::int64_t sid)
{
    const auto& traps = player.trapManager->getTraps();
    const auto owned = traps.find(sid);
    // A kind the player has none of may be absent from the map, which counts as 0.
    const std::int64_t number = owned == traps.end() ? 0 : owned->second;
    UnitInfo info{.texts = trapTexts(sid),
                  .owned = number,
                  .attributes = {51, 52, 53},
                  .dismissable = number,
                  .dismissCaption = 2402, .askTitle = 5005, .askText = 5289, .askOK = 2407,
                  .operation = 6,
                  .which = {{"sid", sid}},
                  .dismissed = [sid](std::int64_t dismissed) { player.trapManager->fireTrap(sid, dismissed); },
                  .window = ClosedWindow::TRAPS};
    // Without a table row, power and ratings keep their defaults and the texts are empty.
    if (const TrapRow* row = game.data.trap.bySid(sid)) {
        info.power = row->point;
        info.ratings = {row->attack, row->defense, row->life, row->speed};
    }
    return info;
}

}  // namespace

UnitTexts trapTexts(std::int64_t sid)
{
    constexpr int traps = 5;                        // among the soldier types
    const TrapRow* row = game.data.trap.bySid(sid);
    if (!row) return {};
    const SoldierManager& soldiers = *player.soldierManager;
    return {row->name, config.dirUI.trap + row->image, vq::format(getStrByID(1008), soldiers.getTypeName(traps)),
            vq::format(getStrByID(1005), typeNames(row->abnegate)),
            vq::format(getStrByID(1006), soldiers.getTypeName(row->abnegated))};
}

// infoOf() is a free function, so it can run before the base class is constructed.
UI_trapInfo::UI_trapInfo(std::int64_t sid) : UnitInfoPopup(infoOf(sid)) {}
