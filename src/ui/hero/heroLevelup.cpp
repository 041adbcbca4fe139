/*
 * Builds the window for a new level from the lord's present level and its row in the level table,
 * then starts its sound and animations. It closes by its button or by going on to the talents.
 */
#include "ui/hero/heroLevelup.h"

#include "dataMgr/hero.h"
#include "engine/action.h"
#include "game.h"
#include "player.h"
#include "ui/common/lord.h"
#include "ui/hero/skillTree.h"
#include "vq/lang.h"
#include "vq/tables/heroRows.h"
#include "vq/text.h"
#include "vq/uiEffect.h"
#include "vq/uiHelper.h"

using namespace engine;
using vq::lang::getStrByID;

UI_heroLevelup::UI_heroLevelup()
{
    constexpr int shortName = 8;
    openPlain("heroLevelup.json");
    showPlayerName(*root, shortName);
    widget<Image>("Image_hero").setImage(config.dirUI.hero + std::to_string(player.hero->getBaseInfo().sid) + ".png");
    label("Label_lv").setText(vq::format(getStrByID(4008), player.getLv()));
    // Without a row for this level both labels keep what the layout holds.
    if (const HeroLvRow* level = game.data.heroLv.atLevel(player.getLv())) {
        label("Label_power").setText("+" + std::to_string(level->point));
        label("Label_points").setText("+" + std::to_string(level->dit));
    }
    onTap("Button_ok", [this] { close(); });
    auto& talents = widget<Button>("Button_talents");
    talents.setCaption(vq::format(getStrByID(2503), player.hero->getSkillPoint()));
    vq::uiEffect::btnUpgrade(talents);
    onTap(talents, [this] {
        close();
        addUI(make<UI_skillTree>());
    });
    vq::uiHelper::playSound("levelUp.wav");
    // The scales below are multiplied by this to keep the adaption to the screen. With a size of 1
    // the hero grows from 0.6 to 1 in 0.3 seconds.
    const double size = vq::uiHelper::RA_scale;
    widget("Image_points").run(action::forever(action::sequence({action::scaleTo(0.8, 1.2 * size), action::scaleTo(0.4, size)})));
    widget("Image_glow").run(action::forever(action::rotateBy(24, 360)));
    widget("Image_hero").setScale(0.6 * size);
    widget("Image_hero").run(action::scaleTo(0.3, size));
}
