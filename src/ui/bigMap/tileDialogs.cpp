/*
 * Fills the dialogs for camps, cities and empty ground on the kingdom map. lordOf() turns the
 * tile's object or army into one Lord, and from it LordDialog makes the card text and the head
 * picture. The concrete dialogs add just a title and their list of buttons, whose functions come
 * from mapActions and run with the tile that the base has stored.
 */
#include "ui/bigMap/tileDialogs.h"

#include "game.h"
#include "obj/alliance/alliance.h"
#include "player.h"
#include "ui/bigMap/mapActions.h"
#include "vq/lang.h"
#include "vq/tables/systemRows.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;
using namespace mapActions;

namespace {

// What the card shows of a tile's holder, in one shape for objects and armies. The id decides
// whether there is a holder at all, so test it before using the other fields.
struct Lord {
    std::int64_t id = 0;                            // 0: nobody
    std::string image, name;
    std::int64_t power = 0, kill = 0;
    std::string alliance;                           // empty: none
};

// Works for objects and armies alike, as both have the fields read here. The id is passed in
// because it is called id in one and pid in the other.
template <class Held> Lord lordIn(const Held& held, std::int64_t id)
{
    Lord lord{id, held.image, held.name, held.power, held.kill, held.unionID != 0 ? held.unionName : ""};
    // For the player's own tiles, name, power and alliance are replaced below, while image and
    // kill stay as the map gave them.
    if (id != player.getID()) return lord;
    Alliance& mine = *player.getAlliance();         // newer than what the map has heard
    lord.name = player.getName();
    lord.power = player.getPower();
    lord.alliance = mine.getUnionID() != 0 ? mine.getBaseInfo().name : "";
    return lord;
}

// The object comes first: an army on the same tile is looked at only if there is no object. With
// neither, the Lord keeps id 0.
Lord lordOf(const TileInfo& tile)
{
    if (tile.objInfo) return lordIn(*tile.objInfo, tile.objInfo->id);
    return tile.armyInfo ? lordIn(*tile.armyInfo, tile.armyInfo->pid) : Lord{};
}

std::string lineOf(int caption, const std::string& value)
{
    return getStrByID(caption) + ": " + value + "\n";
}

std::string cardOf(const TileInfo& tile, const Lord& lord)
{
    const ServerMgr& servers = *player.serverMgr;
    const std::string country = lineOf(5494, servers.getCountryByPos(tile.position.kx, tile.position.ky));
    // Nobody holds the tile, so the card shrinks to the country and the position.
    if (lord.id == 0) return country + servers.formatPosition(tile.position);
    // Text 2032 carries its own caption, so it gets a plain line break instead of lineOf(). The
    // position comes last and ends without one.
    return lineOf(1307, lord.name) + vq::format(getStrByID(2032), lord.power) + "\n" + lineOf(1308, std::to_string(lord.kill))
           + lineOf(1309, lord.alliance.empty() ? getStrByID(5147) : lord.alliance) + country
           + (lord.id == player.getID() ? servers.formatMyPosition() : servers.formatPosition(tile.position));
}

std::string cityTitle(const TileInfo& tile)
{
    return getStrByID(1306) + "." + lordOf(tile).name;
}

std::string groundName(const TileInfo& tile)
{
    // A tile type without a row in the table gives an empty title.
    const FieldFuncRow* ground = game.data.fieldFunc.bySid(tile.tileType);
    return ground ? ground->name : std::string();
}

}  // namespace

LordDialog::LordDialog(const TileInfo& tile, const std::string& title, const std::vector<Action>& actions)
    : TileDialog(tile, "tileDialog.json", title, actions)
{
    const Lord lord = lordOf(tile);
    label("Label_card").setText(cardOf(tile, lord));
    // Without a holder there is no image name to build a path from, so a fixed picture is used.
    widget<Image>("Image_head").setImage(lord.id != 0 ? config.dirUI.heroHeadpic + lord.image + ".png" : config.dirUI.common + "pm_12003.png");
}

UI_enemyCamp::UI_enemyCamp(const TileInfo& tile)
    : LordDialog(tile, getStrByID(5148), {{1312, profile}, {1313, scout}, {1026, attack}}) {}

UI_myArmyCamp::UI_myArmyCamp(const TileInfo& tile) : LordDialog(tile, getStrByID(5148), {{1302, recall}, {1312, profile}}) {}

UI_unionCamp::UI_unionCamp(const TileInfo& tile) : LordDialog(tile, getStrByID(5148), {{1312, profile}}) {}

// Scouting, rallying and attacking are greyed out unless the tile is in the player's kingdom. The
// two other buttons work everywhere.
UI_enemyCity::UI_enemyCity(const TileInfo& tile)
    : LordDialog(tile, cityTitle(tile), {{1315, capturedHeroes}, {1312, profile}, {1313, scout, isMyKingdom(tile)},
                                         {1314, rally, isMyKingdom(tile)}, {1026, attack, isMyKingdom(tile)}})
{
    // Reads objInfo unchecked, so this dialog may be opened only for a tile that has an object.
    label("Label_prison").setText(vq::format(getStrByID(1311), tile.objInfo->name));
}

UI_myCity::UI_myCity(const TileInfo& tile) : LordDialog(tile, cityTitle(tile), {{1304, enterCity}}) {}

UI_unionCity::UI_unionCity(const TileInfo& tile)
    : LordDialog(tile, cityTitle(tile), {{1312, profile}, {1820, reinforce}, {1819, resourceAid}}) {}

// The second button depends on the kingdom: occupy in the player's own, changeKingdom in another.
// mayOccupy() enables either one, while moving the city has its own test, maySettle().
UI_emptyGround::UI_emptyGround(const TileInfo& tile)
    : LordDialog(tile, groundName(tile), {{1200, moveCity, maySettle(tile)},
                                          isMyKingdom(tile) ? Action{1201, occupy, mayOccupy(tile)} : Action{1227, changeKingdom, mayOccupy(tile)}}) {}
