/*
 * Builds two dialogs that show a boss with its life, power and rewards, and start a fight from its
 * tile. The common boss gets its texts from bossInfo() and leads to a march; the elite one reads
 * its table row directly and leads to a rally. Both need a tile with an objInfo, which they read
 * without a check, and both enable the fight button just in the player's own kingdom.
 */
#include "ui/bigMap/boss/bossDialogs.h"

#include "dataMgr/hdbossMgr.h"
#include "game.h"
#include "player.h"
#include "playerData/reward.h"
#include "scene/kingdom/bossInfo.h"
#include "ui/bigMap/mapActions.h"
#include "ui/frame/popFrame.h"
#include "vq/lang.h"
#include "vq/sequenceAniHelper.h"
#include "vq/tables/allianceRows.h"
#include "vq/tables/armyRows.h"
#include "vq/tables/itemRows.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

// Label and bar take the same whole percentage from lifePercent(), so they agree.
void showLife(Node& root, std::int64_t life, std::int64_t maxLife)
{
    const int percent = lifePercent(life, maxLife);
    root.get<Label>("Label_life").setText(std::to_string(percent) + "%");
    root.get<ProgressBar>("ProgressBar_life").setPercent(percent);
}

std::int64_t killPrize(const MapObject& boss)       // an item; 0: none is known
{
    // Festival bosses have their prizes in hdbossMgr, other bosses in the boss table; a boss
    // without a row there gives 0.
    if (boss.isFestivalBoss()) return player.hdbossMgr->firstPrize(boss.sid);
    const BossRow* row = game.data.boss.bySid(boss.sid);
    return row ? row->killProp : 0;
}

std::string giftPicture(int gift)
{
    return config.dirUI.unionGift + std::to_string(gift) + ".png";
}

}  // namespace

UI_boss::UI_boss(const TileInfo& tile)
{
    const MapObject& object = *tile.objInfo;
    const BossInfo boss = bossInfo(object);
    root = loadLayout(config.dirUI.root + "bossInfo_new.json");
    addChildUI(make<UI_popFrame>(*root, boss.name, UI_popFrame::NO_TITLE_BAR));
    addCCNode(root);

    // A name sent with the object wins over the one from bossInfo(), except for a festival boss or
    // when it is empty.
    const bool namedByServer = !object.name.empty() && !object.isFestivalBoss();
    label("Label_name").setText(namedByServer ? object.name : boss.name);
    label("Label_desc").setText(boss.desc);
    label("Label_power").setText(vq::format(getStrByID(7983), boss.power));
    showLife(*root, object.life, boss.maxLife);
    Node& stage = widget("Panel_boss");
    const Ref<Image> sprite = vq::sequenceAniHelper::createAnimation(boss.animation);
    // Half the size of the panel puts the animation at its middle.
    sprite->setPosition(stage.size().width / 2, stage.size().height / 2);
    stage.addChild(sprite);

    // A prize that can't be found leaves its slot as the layout has it; the same goes for the gift
    // below.
    if (const Reward prize = rewardOf(killPrize(object))) showReward(2, prize.picture, prize.name);
    constexpr int giftsOfBosses = 1000;
    // The gift table counts these from 1000: leagueGift 3 is looked up as 1003, while its picture
    // is still 3.png.
    if (const UnionGiftRow* gift = game.data.unionGift.bySid(giftsOfBosses + boss.leagueGift))
        showReward(3, giftPicture(boss.leagueGift), gift->name);

    setEnabled("Button_fight", mapActions::isMyKingdom(tile));
    // The handler keeps its own copy of the tile, as the parameter is a reference that may not
    // outlive the constructor.
    onTap("Button_fight", [this, tile] { mapActions::fightBoss(*this, tile); });
}

void UI_boss::showReward(int slot, const std::string& picture, const std::string& name)
{
    widget<Image>("Image_reward" + std::to_string(slot)).setImage(picture);
    label("Label_reward" + std::to_string(slot)).setText(name);
}

UI_eliteBoss::UI_eliteBoss(const TileInfo& tile)
{
    openPopup("eliteBossInfo.json", getStrByID(11617));
    const NewBossRow* row = game.data.newBoss.bySid(tile.objInfo->sid);
    // Life is shown even for a boss missing from the table, with 0 as its maximum. Name, picture
    // and drops then stay as the layout has them, and the fight button is disabled.
    showLife(*root, tile.objInfo->life, row ? row->maxLife : 0);
    if (row) {
        label("Label_name").setText(row->shortName);
        label("Label_power").setText(getStrByID(7903) + std::to_string(row->power));
        label("Label_desc").setText(row->desc);
        widget<Image>("Image_boss").setImage(config.dirUI.bossHead + row->headPic);
        showDrops(*row);
    }
    setEnabled("Button_fight", row && mapActions::isMyKingdom(tile));
    onTap("Button_fight", [this, tile] { mapActions::rallyAgainstBoss(*this, tile); });
}

void UI_eliteBoss::showDrops(const NewBossRow& row)
{
    constexpr std::size_t boxes = 4;
    constexpr double halfBox = 50;
    const auto empty = static_cast<double>(boxes - std::min(boxes, row.propSids.size()));
    // Each empty box moves the panel by half a box: two drops leave two boxes empty and shift it
    // by 100, four or more leave it at 0.
    widget("Panel_drops").setPosition(halfBox * empty, 0);          // the row stays in the middle
    for (std::size_t i = 0; i < boxes; ++i) {
        // Boxes past the end of the list, and materials missing from the table, give null and are
        // hidden below. Drops after the fourth aren't shown.
        const EquipMaterialRow* material = i < row.propSids.size() ? game.data.equipMaterial.bySid(row.propSids[i]) : nullptr;
        const std::string box = std::to_string(i + 1);
        widget("Panel_drop" + box).setVisible(material != nullptr);
        if (material) widget<Image>("Image_drop" + box).setImage(config.dirUI.material + std::to_string(material->type) + ".png");
    }
    // The fifth picture is the alliance gift, which doesn't depend on the number of drops.
    widget<Image>("Image_drop5").setImage(giftPicture(row.leagueGift));
}
