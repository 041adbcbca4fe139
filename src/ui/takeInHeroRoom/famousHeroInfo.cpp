/*
 * Turns one row of the hero table into a hero page with four panels hidden, a header for name,
 * land and position on top, and his skills below.
 */
#include "ui/takeInHeroRoom/famousHeroInfo.h"

#include "game.h"
#include "vq/lang.h"
#include "vq/tables/heroRows.h"
#include "vq/text.h"
#include "vq/uiHelper.h"

using vq::lang::getStrByID;

UI_famousHeroInfo::UI_famousHeroInfo(const HeroRow& hero, const std::string& position)
{
    openHero(hero.sid, hero.name);
    for (const char* lords : {"Panel_head", "Panel_equips", "Panel_toggle", "Panel_own"}) widget(lords).setVisible(false);
    const Ref<Node> head = engine::loadLayout(config.dirUI.root + "famousHeroInfo.json");
    vq::uiHelper::uiAdaption(*head);
    // Widgets are looked up under root, so what the header brings can be found from here on.
    root->addChild(head);
    label("Label_hero").setText(vq::format(getStrByID(6019), hero.name));
    label("Label_land").setText(vq::format(getStrByID(6020), getStrByID(hero.land)));
    label("Label_position").setText(position);
    widget("Panel_skills").setVisible(true);
    showSkills(hero.sid);
}
