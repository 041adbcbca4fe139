/*
 * Shows a resource field in a dialog that fits whoever gathers there. create picks the class by
 * occupier, and the base constructor fills in what they share: goods, amount, picture and
 * occupier. Only the dialog of the player's own army changes over time: its heartbeat works out
 * the progress from the server's time and the army's start and end.
 */
#include "ui/bigMap/sourceDialogs.h"

#include "game.h"
#include "obj/alliance/alliance.h"
#include "player.h"
#include "playerData/lordName.h"
#include "playerData/marchRules.h"
#include "scene/kingdom/sourceUIHelper.h"
#include "ui/bigMap/mapActions.h"
#include "ui/march/recall.h"
#include "vq/lang.h"
#include "vq/tables/allianceRows.h"
#include "vq/tables/itemRows.h"

using namespace engine;
using globalData::ARMY_BELONG;
using vq::lang::getStrByID;

namespace {

const ResourcesRow& fieldOf(const TileInfo& tile)
{
    static const ResourcesRow unknown;
    const ResourcesRow* field = tile.objInfo ? game.data.resources.bySid(tile.objInfo->sid) : nullptr;
    return field ? *field : unknown;
}

void callHome(UI& asking, const TileInfo& tile)
{
    // ME is only possible with an army on the tile, so its id can be read here. The dialog stays
    // open if the army did not turn.
    if (occupierOf(tile) == ARMY_BELONG::ME) recallArmy(asking, tile.armyInfo->id, false, [&asking](bool turned) {
        if (turned) asking.close();
    });
}

}  // namespace

ARMY_BELONG occupierOf(const TileInfo& field)
{
    return field.armyInfo ? globalData::getArmyBelong(field.armyInfo->pid, field.armyInfo->unionID) : ARMY_BELONG::NONE;
}

Ref<SourceDialog> SourceDialog::create(const TileInfo& tile)
{
    switch (occupierOf(tile)) {
    case ARMY_BELONG::ME: return make<UI_mySource>(tile);
    case ARMY_BELONG::ENEMY: return make<UI_enemySource>(tile);
    case ARMY_BELONG::ALLIANCE: return make<UI_unionSource>(tile);
    case ARMY_BELONG::NONE: break;
    }
    // A field without an army comes here, as NONE leaves the switch by its break.
    return make<UI_source>(tile);
}

SourceDialog::SourceDialog(const TileInfo& tile, const std::vector<Action>& actions)
    : TileDialog(tile, "source.json", fieldOf(tile).name, actions)
{
    // Growth counts from 0 and the goods' rows from 1, so growth 0 reads row 1.
    if (const ResInfoRow* goods = game.data.resInfo.bySid(fieldOf(tile).growth + 1))
        widget<Image>("Image_goods").setImage(config.dirUI.common + goods->image);
    if (tile.objInfo) {
        label("Label_amount").setText(tile.objInfo->resNum);
        widget<Image>("Image_field").setImage(config.dirUI.map + "res" + std::to_string(tile.objInfo->sid) + ".png");
    }
    label("Label_occupied").setText(getStrByID(1226) + ":");
    // Without an alliance its name is left empty and the rank is 0, whatever else the army's data
    // holds.
    if (tile.armyInfo) showOccupier(lordName(tile.armyInfo->unionID != 0 ? tile.armyInfo->unionName : "", tile.armyInfo->name),
                                    tile.armyInfo->unionID != 0 ? tile.armyInfo->rank : 0);
}

void SourceDialog::onRemove()
{
    vq::sendMsg<MSG::SOURCEUI_CLOSE>();
    UI::onRemove();
}

void SourceDialog::showOccupier(const std::string& name, int rank)
{
    label("Label_occupier").setText(name);
    const UnionRankRow* row = game.data.unionRank.bySid(rank);
    auto& badge = widget<Image>("Image_rank");
    // A rank without a row has no picture, so the badge disappears.
    badge.setVisible(row != nullptr);
    if (row) badge.setImage(config.dirUI.common + row->image);
}

UI_source::UI_source(const TileInfo& tile)
    : SourceDialog(tile, {{5154, mapActions::information}, {1201, mapActions::gather, mapActions::isMyKingdom(tile)}})
{
    label("Label_occupier").setText(getStrByID(5183));
}

UI_enemySource::UI_enemySource(const TileInfo& tile)
    : SourceDialog(tile, {{1312, mapActions::profile}, {1313, mapActions::scout}, {5154, mapActions::information}, {1026, mapActions::attack}}) {}

UI_unionSource::UI_unionSource(const TileInfo& tile)
    : SourceDialog(tile, {{1312, mapActions::profile}, {6015, mapActions::information}}) {}

// --- his own

UI_mySource::UI_mySource(const TileInfo& tile) : SourceDialog(tile, {{5154, mapActions::information}, {1302, callHome}})
{
    // Everything below reads both the army and the field, so this has to come first.
    if (!tile.armyInfo || !tile.objInfo) {
        close();
        return;
    }
    const ResourcesRow& field = fieldOf(tile);
    diamonds = field.growth == 0;
    // The load is turned into units of the goods, and no more than the field holds can be
    // gathered: a load of 1000 at a rate of 4 makes 250, but a field with 200 left gives 200. A
    // rate of 0 counts as 1, which avoids a division by zero.
    loaded = std::min(tile.armyInfo->loaded / std::max(field.pickupRate, 1), tile.objInfo->resNum);
    widget("Image_field").setVisible(false);
    widget("Panel_progress").setVisible(true);
    widget("Panel_next").setVisible(diamonds);
    widget("Label_diamonds").setVisible(diamonds);
    if (getType() == ARMY_BELONG::ME) showMe();
    updateInfo();
}

// Newer than what the map has heard of him.
void UI_mySource::showMe()
{
    Alliance& alliance = *player.getAlliance();
    const bool allied = alliance.getUnionID() != 0;
    // The member entry can be missing even in an alliance; the rank is 0 then and no badge for it
    // is looked for among his data.
    const Member* me = allied ? alliance.getMyUnionInfo() : nullptr;
    showOccupier(lordName(allied ? alliance.getBaseInfo().name : "", player.getName()), me ? me->rank : 0);
}

void UI_mySource::heartbeat(double dt)
{
    UI::heartbeat(dt);
    updateInfo();
}

void UI_mySource::updateInfo()
{
    // The constructor may have closed the dialog over a missing army or field, and a heartbeat
    // could still come.
    if (!tileInfo.armyInfo || !tileInfo.objInfo) return;
    // Computed from the times anew rather than added up, so a late or skipped heartbeat causes no
    // drift.
    const Progress progress = progressAt(player.getServerTime(), tileInfo.armyInfo->tStart, tileInfo.armyInfo->tEnd, loaded);
    // Diamonds use the share of what is done in whole ones, other goods the smooth share.
    widget<ProgressBar>("ProgressBar_gathered").setPercent(100 * (diamonds ? progress.doneShare : progress.share));
    widget<ProgressBar>("ProgressBar_next").setPercent(100 * progress.next);
    label("Label_gathered").setText(fmt::format("{}/{}", progress.done, loaded));
    // The field's own number stays as it was told, and the gathered part is taken off for display:
    // 500 with 120 done shows 380.
    label("Label_amount").setText(tileInfo.objInfo->resNum - progress.done);
}

UI_sourceInformation::UI_sourceInformation()
{
    openPopup("resouceInfo.json", getStrByID(5182));
}
