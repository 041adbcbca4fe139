#pragma once

#include "ui/ui.h"

struct Equip;
struct SpSkillRow;

// What the page of the player's own hero and that of another's have in common: portrait, level, and the seven places for
// equipment, which can be hidden.
class HeroPage : public UI
{
protected:
    void openHero(std::int64_t sid, const std::string& name);
    void showLevel(std::int64_t level) { label("Label_lv").setText(level); }
    void showExp();                                         // the lord's own
    void showEquip(int slot, const Equip* equip);           // none: the empty place
    Node& slotNode(int slot) { return widget("Panel_slot" + std::to_string(slot)); }
    void unlockLastSlot() { widget("Image_lock").setVisible(false); }
    void showSkills(std::int64_t heroSid);                  // what a famous hero can by birth; a tap tells more

private:
    void addSkill(std::size_t place, const SpSkillRow& skill, std::int64_t opensAt);
    void showSkill(const SpSkillRow& skill, std::int64_t opensAt);
    Ref<Node> skillPattern;
};
