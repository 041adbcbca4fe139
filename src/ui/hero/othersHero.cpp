#include "ui/hero/othersHero.h"

#include "dataMgr/equipBag.h"
#include "game.h"
#include "playerData/equipSlots.h"
#include "ui/hero/othersEquip.h"
#include "vq/common.h"
#include "vq/lang.h"
#include "vq/text.h"
#include "vq/uiHelper.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

// Where a piece belongs that the server lists at a place; 0: nowhere.
int slotOf(const Equip& equip, int place)
{
    const EquipRow* design = game.data.equip.bySid(equip.sid);
    if (!design) return 0;
    if (equipTypeOf(place) == design->type) return place;
    for (int slot = 1; slot <= lastSlot; ++slot)
        if (equipTypeOf(slot) == design->type && design->type != EquipBag::EquipType::ACCESSORY) return slot;
    return 0;
}

}  // namespace

UI_othersHero::UI_othersHero(const Record& hero, const Record& equipN, std::int64_t level)
{
    const std::int64_t sid = vq::num(hero, std::size_t{0});
    openHero(sid, vq::text(hero, 1));
    showLevel(level);
    for (const char* own : {"Panel_exp", "Button_lvup", "Panel_own"}) widget(own).setVisible(false);
    Node& lord = widget("Panel_lord");
    constexpr double height = 72, middle = 52;                 // of his name, of the panel: he has no bar of experience
    lord.setPosition(lord.position() + Vec{0, middle * vq::uiHelper::RA_scaleY - height * vq::uiHelper::RA_scale});
    widget("Panel_skills").setVisible(true);
    showSkills(sid);
    showEquips(equipN);
}

void UI_othersHero::showSkills(std::int64_t heroSid)
{
    Node& bar = widget("Panel_skillBar");
    skillPattern = bar.find("Panel_skill");
    skillPattern->removeFromParent();
    if (const HeroRow* hero = game.data.hero.bySid(heroSid))
        for (std::size_t i = 0; i < std::min(hero->flair.size(), hero->flairLv.size()); ++i)
            if (const SpSkillRow* skill = hero->flair[i] > 0 ? game.data.spSkill.bySid(hero->flair[i]) : nullptr)
                addSkill(*skill, hero->flairLv[i]);
    if (bar.children().empty()) return widget("Panel_skills").setVisible(false);
    onTap("Image_skillArrow", [this, &bar] {
        bar.setVisible(!bar.visible());
        widget("Image_skillArrow").setScale(-widget("Image_skillArrow").scaleX(), widget("Image_skillArrow").scaleY());
        if (!bar.visible()) widget("Panel_skillInfo").setVisible(false);
    });
}

void UI_othersHero::addSkill(const SpSkillRow& skill, std::int64_t opensAt)
{
    Node& bar = widget("Panel_skillBar");
    const Ref<Node> cell = skillPattern->clone();
    const double width = bar.size().width / 4;
    cell->setPosition(width * (static_cast<double>(bar.children().size()) + 0.5), cell->position().y);
    cell->get<Image>("Image_skill").setImage(config.dirUI.spSkill + skill.img);
    onTap(*cell, [this, &skill, opensAt] { showSkill(skill, opensAt); });
    bar.addChild(cell);
}

void UI_othersHero::showSkill(const SpSkillRow& skill, std::int64_t opensAt)
{
    widget("Panel_skillInfo").setVisible(true);
    widget<Image>("Image_skillIcon").setImage(config.dirUI.spSkill + skill.img);
    const std::int64_t texts = 121800 + 2 * skill.sid;                  // the table's own are in one language only
    label("Label_skillName").setText(getStrByID(texts, skill.name));
    label("Label_skillDesc").setText(getStrByID(texts + 1, skill.desc));
    label("Label_skillLv").setText(vq::format(getStrByID(6042), opensAt));
    std::string bonuses;
    for (const auto& [type, value] : {std::pair(skill.type1, skill.value1), {skill.type2, skill.value2}, {skill.type3, skill.value3}})
        if (const AttrRow* attribute = type == -1 ? nullptr : game.data.attr.bySid(type))
            bonuses += (bonuses.empty() ? "" : "\n") + attribute->desc + " " + vq::common::percentText(value, vq::common::Plus::always);
    label("Label_skillBonuses").setText(bonuses);
}

void UI_othersHero::showEquips(const Record& equipN)
{
    for (int place = 1; place <= lastSlot && place <= std::ssize(equipN); ++place) {
        const Equip equip = EquipBag::parse(vq::at(equipN, static_cast<std::size_t>(place - 1)));
        const int slot = slotOf(equip, place);
        if (slot == 0) continue;
        if (slot == lastSlot) unlockLastSlot();
        showEquip(slot, &equip);
        onTap(slotNode(slot), [this, equip] { addModalUI(make<UI_othersEquip>(equip)); });
    }
}
