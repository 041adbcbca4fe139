#pragma once

#include "engine/scrolling.h"
#include "engine/widgets.h"

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

struct Equip;
struct EquipBonus;

// A piece of equipment as every screen shows it, 100 x 100 points: the frame of its quality, its picture, its gems. The
// mark that the hero wears it is Image_worn.
engine::Ref<engine::Node> makeEquipTile(const Equip& equip);

void addEquipTile(engine::Node& place, const Equip& equip);    // onto its Panel_tile; marked when the hero wears the piece

// One line for each bonus: Label_attribute and Label_bonus, in two colours by turns. A malus is red.
using BonusText = std::function<std::string(std::int64_t)>;
std::string bonusWithSign(std::int64_t bonus);                 // "+2.5%", "+0%", "-0.5%"
std::vector<engine::Ref<engine::Node>> bonusLines(const engine::Node& pattern, const std::vector<EquipBonus>& bonuses,
                                                  const BonusText& text = bonusWithSign, std::size_t before = 0);
void addBonuses(engine::ListView& lines, const engine::Node& pattern, const std::vector<EquipBonus>& bonuses,
                const BonusText& text = bonusWithSign);

std::string equipPicture(std::int64_t sid);
std::string qualityFrame(int quality);                         // 1 to 6
