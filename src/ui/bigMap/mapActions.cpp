/*
 * Turns a choice on a map tile into what opens next: a notice, a dialog, a page or the march
 * screen. An action first works through its refusals, and tell leaves the asking UI open beneath
 * the notice, while openPage and march close it once its replacement is in place. The predicates
 * at the end let menus grey their buttons; they and the actions keep no state here, but read the
 * player, the data tables and the tile afresh at each call.
 */
#include "ui/bigMap/mapActions.h"

#include "dataMgr/activity/kingdomActivityMgr.h"
#include "dataMgr/battle/fortressMgr.h"
#include "dataMgr/buildingMgr.h"
#include "dataMgr/researchMgr.h"
#include "game.h"
#include "obj/alliance/alliance.h"
#include "obj/buildingKind.h"
#include "player.h"
#include "playerData/resourceHelpMgr.h"
#include "scene/cityMap.h"
#include "scene/kingdom/kingdomGrid.h"
#include "ui/bigMap/battle/fortressInformation.h"
#include "ui/bigMap/battle/kingTitles.h"
#include "ui/bigMap/boss/bossDialogs.h"
#include "ui/bigMap/sourceDialogs.h"
#include "ui/bigMap/teleport.h"
#include "ui/common/bufManager.h"
#include "ui/common/dialogs.h"
#include "ui/common/playerInfo.h"
#include "ui/item/energyItem.h"
#include "ui/march/capturedHero.h"
#include "ui/march/rally.h"
#include "ui/march/recall.h"
#include "ui/march/reinforce.h"
#include "ui/march/scout.h"
#include "ui/msgBox/msgBox.h"
#include "vq/lang.h"
#include "vq/tables/armyRows.h"
#include "vq/tables/itemRows.h"
#include "vq/tables/systemRows.h"

using globalData::ARMY_BELONG;
using globalData::MARCH_TYPE;
using vq::lang::getStrByID;

namespace mapActions {

namespace {

void tell(UI& asking, int title, int text)
{
    // Returns nothing, so that an action can refuse and leave in one statement, as in "return
    // tell(...)".
    asking.addModalUI(make<UI_successBox>(getStrByID(title), getStrByID(text)));
}

// Only the fortress can be held by the player's own side: elsewhere the menu offers nothing hostile then.
bool isOwnFortress(const TileInfo& tile)
{
    // On a tile without a fortress the pointer stays null and the answer is no, so cities and
    // camps pass this test. On a fortress everything but ENEMY counts as the own side, an ally's
    // hold as much as his own.
    const KingBattle* battle = tile.fortress ? player.fortressMgr->getFortressInfo() : nullptr;
    return battle && globalData::getArmyBelong(battle->occupierID, battle->occupierUnionID) != ARMY_BELONG::ENEMY;
}

bool allows(const TileInfo& tile, std::int64_t function)
{
    // The row of the tile's kind lists function numbers, and the wanted one has to be among them.
    // A place outside the usable grid or a kind without a row allows nothing. The kingdom plays no
    // part here, as only x and y are looked at.
    const FieldFuncRow* row = game.data.fieldFunc.bySid(tile.tileType);
    return kingdomGrid::isUsable({tile.position.x, tile.position.y}) && row && std::ranges::count(row->function, function) > 0;
}

bool atWarWith(const TileInfo& tile)
{
    // A position that belongs to no kingdom gives null and counts as not at war.
    const ServerListRow* kingdom = player.serverMgr->getServerByPos(tile.position.kx, tile.position.ky);
    return kingdom && player.kingdomActivityMgr->enemy() == kingdom->sid;
}

bool isHome(const TileInfo& tile)
{
    // Not the same question as isMyKingdom, which asks isMyPosServer: a city that stands abroad
    // still has its home here.
    return player.serverMgr->isMyServer(tile.position.kx, tile.position.ky);
}

void openPage(UI& asking, Ref<UI> page)
{
    // The page goes in by way of the asking UI, so this has to come before that one closes.
    asking.addUI(std::move(page));
    asking.close();
}

void march(UI& asking, const TileInfo& tile, MARCH_TYPE type, const MarchExtra& extra = {})
{
    UI_march::openMarchUI(asking, tile.position, type, extra);
    asking.close();
}

}  // namespace

// --- his own

void enterCity(UI& asking, const TileInfo&)
{
    // The callback captures nothing, so it does not matter whether the menu still exists when it
    // runs.
    asking.scene()->onExitAnim([] { make<cityMap>()->enter(); });
}

void boosts(UI& asking, const TileInfo&)
{
    openPage(asking, make<UI_bufManagerUI>());
}

void ownGathering(UI& asking, const TileInfo& tile)
{
    asking.addModalUI(make<UI_mySource>(tile));
}

void recall(UI& asking, const TileInfo& tile)
{
    // The result is ignored and the asking UI closes either way, unlike callHome in the source
    // dialogs, which stays open unless the army turned.
    if (tile.armyInfo) recallArmy(asking, tile.armyInfo->id, false, [&asking](bool) { asking.close(); });
}

// --- others'

void profile(UI& asking, const TileInfo& tile)
{
    // The owner is found in different places: a city carries its lord and his server in objInfo, a
    // camp has just the army's pid, and an army on another kind of tile is looked up by pid
    // together with the kingdom's coordinates. With neither city nor army nothing opens.
    if (tile.type() == MapObject::CITY) openPage(asking, make<UI_playerInfo>(tile.objInfo->id, tile.objInfo->serverID));
    else if (tile.type() == MapObject::CAMP) openPage(asking, make<UI_playerInfo>(tile.armyInfo->pid));
    else if (tile.armyInfo) openPage(asking, make<UI_playerInfo>(tile.armyInfo->pid, 0, std::pair(tile.position.kx, tile.position.ky)));
}

void reinforce(UI& asking, const TileInfo& tile)
{
    if (tile.objInfo) reinforceLord(asking, nullptr, tile.objInfo->id);
}

void resourceAid(UI& asking, const TileInfo& tile)
{
    if (!tile.objInfo) return;
    // The first callback holds a counted reference, so the asking UI still exists when it is told
    // to close.
    resourceHelpMgr::sendCmd(tile.objInfo->id, [asking = Ref<UI>(&asking)] { asking->close(); }, [&asking] { return asking.showLoading(); });
}

void scout(UI& asking, const TileInfo& tile)
{
    constexpr std::int64_t scouting = 110;
    if (!isMyKingdom(tile)) return tell(asking, 5517, 5518);    // the order names no kingdom: they would go to the own one
    // The order of these tests decides which notice appears when several apply: kingdom first,
    // then the own fortress, then the missing research.
    if (isOwnFortress(tile)) return tell(asking, 5454, 5452);
    if (player.researchMgr->getResearchLv(scouting) == 0) return tell(asking, 5192, 5193);
    // A fortress has a fixed name. Otherwise the object's name goes before the army's, so a field
    // with an army on it is announced as the field.
    const std::string name = tile.fortress ? getStrByID(5356) : tile.objInfo ? tile.objInfo->name : tile.armyInfo ? tile.armyInfo->name : "";
    asking.addModalUI(make<UI_scout>(tile.position, name));
}

void rally(UI& asking, const TileInfo& tile)
{
    if (player.getAlliance()->getUnionID() == 0) return tell(asking, 1259, 1258);
    if (isOwnFortress(tile)) return tell(asking, 5451, 5452);
    // Level 0 means that no such building stands; the notice then asks for one of level 1.
    if (player.buildingMgr->getBuildingMaxLvBySid(buildingKind::hallOfWar) == 0)
        return asking.addModalUI(make<UI_noBuildingNotice>(getStrByID(1257), buildingKind::hallOfWar, 1, getStrByID(1259)));
    const MARCH_TYPE type = tile.fortress ? MARCH_TYPE::RALLY_FORTRESS : MARCH_TYPE::RALLY_CITY;
    // What follows the warning has its own copy of the position and a counted reference to the
    // asking UI, so it does not lean on the caller's tile.
    withPeaceWarning(asking, [asking = Ref<UI>(&asking), target = tile.position, type] { asking->addModalUI(make<UI_rally>(target, type)); });
}

void attack(UI& asking, const TileInfo& tile)
{
    if (isOwnFortress(tile)) return tell(asking, 5451, 5452);
    // The fortress is asked for first, then an object; what has neither counts as a camp.
    const MARCH_TYPE type = tile.fortress ? MARCH_TYPE::ATTACK_FORTRESS : tile.objInfo ? MARCH_TYPE::ATTACK_CITY : MARCH_TYPE::ATTACK_CAMP;
    withPeaceWarning(asking, [asking = Ref<UI>(&asking), tile, type] { march(*asking, tile, type); });
}

void capturedHeroes(UI& asking, const TileInfo& tile)
{
    asking.addModalUI(make<UI_capturedHero>(tile));
}

// --- ground, fields, bosses, the fortress

void occupy(UI& asking, const TileInfo& tile)
{
    march(asking, tile, MARCH_TYPE::OCCUPY_EMPTY);
}

void gather(UI& asking, const TileInfo& tile)
{
    // The march needs the pickup rate and the kind of goods from the field's row. Without an
    // object or a row no march screen opens.
    const ResourcesRow* field = tile.objInfo ? game.data.resources.bySid(tile.objInfo->sid) : nullptr;
    if (field) march(asking, tile, MARCH_TYPE::OCCUPY_RESOURCE, {.pickupRate = field->pickupRate, .sourceType = field->growth});
}

void information(UI& asking, const TileInfo& tile)
{
    if (tile.fortress) asking.addModalUI(make<UI_FortressInformation>(tile));
    else asking.addModalUI(make<UI_sourceInformation>());
}

void kingTitles(UI& asking, const TileInfo& tile)
{
    openPage(asking, make<UI_fortressMgr>(tile.position));
}

void boss(UI& asking, const TileInfo& tile)
{
    // Reads objInfo at once, so it is for tiles that have an object, as the map menu ensures by
    // calling it for bosses.
    if (tile.objInfo->isEliteBoss()) asking.addModalUI(make<UI_eliteBoss>(tile));
    else asking.addModalUI(make<UI_boss>(tile));
}

void fightBoss(UI& asking, const TileInfo& tile)
{
    march(asking, tile, MARCH_TYPE::ATTACK_BOSS);
}

void rallyAgainstBoss(UI& asking, const TileInfo& tile)
{
    const NewBossRow* row = game.data.newBoss.bySid(tile.objInfo->sid);
    // Energy is asked for before the alliance. With a bodyForce of 20, a player with 19 gets the
    // offer of energy items and one with 20 goes on. A boss without a row skips this test.
    if (row && row->bodyForce > player.getEnerge()) {
        const MsgBoxTexts texts{getStrByID(6034), getStrByID(7909), getStrByID(10807), getStrByID(2412)};
        asking.addModalUI(make<UI_msgBox>(texts, [asking = Ref<UI>(&asking)] { openPage(*asking, make<UI_energyItem>()); }));
    } else if (player.getAlliance()->getUnionID() == 0) {
        tell(asking, 1259, 1258);
    } else {
        asking.addModalUI(make<UI_rally>(tile.position));
    }
}

void moveCity(UI& asking, const TileInfo& tile)
{
    asking.addModalUI(make<UI_teleport>(tile, cityMove::MOVE));
}

void changeKingdom(UI& asking, const TileInfo& tile)
{
    asking.addModalUI(make<UI_teleport>(tile, cityMove::CHANGE_KINGDOM));
}

// --- whether it is possible

bool isMyKingdom(const TileInfo& tile)
{
    return player.serverMgr->isMyPosServer(tile.position.kx, tile.position.ky);
}

bool mayOccupy(const TileInfo& tile)
{
    constexpr std::int64_t occupies = 1;
    return allows(tile, occupies);
}

bool maySettle(const TileInfo& tile)
{
    constexpr std::int64_t settles = 5;
    return allows(tile, settles);
}

bool mayMoveCity(const TileInfo& tile)
{
    // The ground has to allow settling, and the kingdom has to be the war enemy's or the home one.
    // The second case is the way back for a city that stands abroad.
    return maySettle(tile) && (atWarWith(tile) || isHome(tile));
}

bool mayChangeKingdom(const TileInfo& tile)
{
    // Without a war the bracket is false and the ground alone decides. During one, home ground is
    // refused unless home itself is the enemy's kingdom, while other kingdoms still depend on the
    // ground.
    return mayOccupy(tile) && !(player.kingdomActivityMgr->enemy() != 0 && !atWarWith(tile) && isHome(tile));
}

bool battleRuns()
{
    const KingBattle* battle = player.fortressMgr->getFortressInfo();
    // No battle info counts as no battle, so the fortress menu greys its hostile buttons then.
    return battle && battle->open == globalData::OPEN_STATUS::OPEN;
}

}  // namespace mapActions
