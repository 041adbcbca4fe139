/*
 * Holds what the hero pages share. A derived page calls openHero first, which loads the layout
 * that the other methods look their widgets up in, and then fills in level, equipment and skills
 * as it needs. Skills run from showSkills through addSkill, which makes one cell each, to
 * showSkill, which a tap on the cell calls.
 */
#include "ui/hero/heroPage.h"

#include "game.h"
#include "player.h"
#include "playerData/additions.h"
#include "playerData/equipSlots.h"
#include "ui/common/equipTile.h"
#include "ui/common/lord.h"
#include "vq/lang.h"
#include "vq/tables/heroRows.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

void HeroPage::openHero(std::int64_t sid, const std::string& name)
{
    constexpr bool hideGold = true;
    openPage("hero.json", getStrByID(7625), hideGold);
    widget<Image>("Image_hero").setImage(config.dirUI.hero + std::to_string(sid) + ".png");
    label("Label_name").setText(name);
    onTap("Button_equip", [this] {
        Node& places = widget("Panel_equips");
        places.setVisible(!places.visible());
        // Read after the flip: 2507 while the places are shown, 2509 while they are hidden.
        widget<Button>("Button_equip").setCaption(getStrByID(places.visible() ? 2507 : 2509));
    });
}

void HeroPage::showExp()
{
    const HeroLvRow* row = game.data.heroLv.atLevel(player.getLv());
    // A level without a row shows 0 as the experience needed.
    const std::int64_t needed = row ? row->exp : 0;
    label("Label_exp").setText(vq::format("%d/%d", player.getExp(), needed));
    widget<ProgressBar>("Bar_exp").setPercent(levelPercent());
}

// Can be called again for the same slot: the former tile goes before a new one comes. That relies
// on the tile's root being named Panel_equip; under another name the tiles would pile up.
void HeroPage::showEquip(int slot, const Equip* equip)
{
    constexpr const char* tileName = "Panel_equip";
    Node& place = slotNode(slot);
    place.get("Panel_empty").setVisible(!equip);
    if (Node* former = place.find(tileName)) former->removeFromParent();
    if (!equip) return;
    const Ref<Node> tile = makeEquipTile(*equip);
    tile->setAnchor(0.5, 0.5);
    tile->setPosition(place.size().width / 2, place.size().height / 2);
    if (slot == lastSlot) tile->setScale(0.8);
    place.addChild(tile);
}

// --- special skills

void HeroPage::showSkills(std::int64_t heroSid)
{
    Node& bar = widget("Panel_skillBar");
    // The Ref must hold the pattern before it leaves its parent, since addSkill clones it
    // afterwards.
    skillPattern = bar.find("Panel_skill");
    skillPattern->removeFromParent();
    // The two lists run in parallel, so the shorter one sets the end. Ids of 0 or less and unknown
    // ones are skipped, but keep their place in the bar as a gap.
    if (const HeroRow* hero = game.data.hero.bySid(heroSid))
        for (std::size_t i = 0; i < std::min(hero->flair.size(), hero->flairLv.size()); ++i)
            if (const SpSkillRow* skill = hero->flair[i] > 0 ? game.data.spSkill.bySid(hero->flair[i]) : nullptr)
                addSkill(i, *skill, hero->flairLv[i]);
    // The pattern is out by now, so an empty bar means that no skill was added.
    if (bar.children().empty()) return widget("Panel_skills").setVisible(false);
    onTap("Image_skillArrow", [this, &bar] {
        bar.setVisible(!bar.visible());
        widget("Image_skillArrow").setScale(-widget("Image_skillArrow").scaleX(), widget("Image_skillArrow").scaleY());
        if (!bar.visible()) widget("Panel_skillInfo").setVisible(false);
    });
}

void HeroPage::addSkill(std::size_t place, const SpSkillRow& skill, std::int64_t opensAt)
{
    Node& bar = widget("Panel_skillBar");
    const Ref<Node> cell = skillPattern->clone();
    // Four cells fill the bar. At a width of 400, place 0 is centred at 50 and place 1 at 150.
    const double width = bar.size().width / 4;
    cell->setPosition(width * (static_cast<double>(place) + 0.5), cell->position().y);
    cell->get<Image>("Image_skill").setImage(config.dirUI.spSkill + skill.img);
    // The row is captured by reference and has to outlive the page; it comes from the tables in
    // game.data.
    onTap(*cell, [this, &skill, opensAt] { showSkill(skill, opensAt); });
    bar.addChild(cell);
}

void HeroPage::showSkill(const SpSkillRow& skill, std::int64_t opensAt)
{
    widget("Panel_skillInfo").setVisible(true);
    widget<Image>("Image_skillIcon").setImage(config.dirUI.spSkill + skill.img);
    // Two texts for each skill: sid 7 has its name at 121814 and its description at 121815.
    const std::int64_t texts = 121800 + 2 * skill.sid;                  // the table's own are in one language only
    label("Label_skillName").setText(getStrByID(texts, skill.name));
    label("Label_skillDesc").setText(getStrByID(texts + 1, skill.desc));
    label("Label_skillLv").setText(vq::format(getStrByID(6042), opensAt));
    std::string bonuses;
    // A type of -1 marks an unused pair. Unknown attributes are skipped too, and the line break is
    // put only between bonuses.
    for (const auto& [type, value] : {std::pair(skill.type1, skill.value1), {skill.type2, skill.value2}, {skill.type3, skill.value3}})
        if (const AttrRow* attribute = type == -1 ? nullptr : game.data.attr.bySid(type))
            bonuses += (bonuses.empty() ? "" : "\n") + attribute->desc + " " + bonusText(type, value, vq::common::Plus::always);
    label("Label_skillBonuses").setText(bonuses);
}
