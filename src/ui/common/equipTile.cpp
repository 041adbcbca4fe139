/*
 * Builds the tile of a piece of equipment and the lines that list its bonuses. Pictures are found
 * by sid, quality or gem type, while the design tables decide what is shown at all. addEquipTile()
 * and addBonuses() put the results of makeEquipTile() and bonusLines() in place.
 */
#include "ui/common/equipTile.h"

#include "config.h"
#include "dataMgr/equipBag.h"
#include "engine/layout.h"
#include "game.h"
#include "playerData/equipBonuses.h"
#include "vq/common.h"
#include "vq/tables/heroRows.h"
#include "vq/tables/itemRows.h"

using namespace engine;

std::string equipPicture(std::int64_t sid)
{
    return config.dirUI.equip + std::to_string(sid) + ".png";
}

std::string qualityFrame(int quality)
{
    return config.dirUI.common + "colorframe_" + std::to_string(quality) + ".png";
}

Ref<Node> makeEquipTile(const Equip& equip)
{
    Ref<Node> tile = loadLayout(config.dirUI.root + "equipTile.json");
    tile->get<Image>("Image_frame").setImage(qualityFrame(equip.lv));
    tile->get<Image>("Image_equip").setImage(equipPicture(equip.sid));
    const EquipRow* design = game.data.equip.bySid(equip.sid);
    // Timed pieces show no sockets. A sid without a design keeps them.
    tile->get("Panel_sockets").setVisible(!design || !isTimed(*design));
    for (std::size_t i = 0; i < equip.gems.size(); ++i) {
        // An empty socket and a gem missing from the table both give null, and the picture is
        // hidden. The layout needs an Image_gem for each entry in `gems`, numbered from 1.
        const GemRow* gem = equip.gems[i] > 0 ? game.data.gem.bySid(equip.gems[i]) : nullptr;
        auto& picture = tile->get<Image>("Image_gem" + std::to_string(i + 1));
        picture.setVisible(gem != nullptr);
        if (gem) picture.setImage(config.dirUI.gem + std::to_string(gem->type) + ".png");
    }
    return tile;
}

void addEquipTile(Node& place, const Equip& equip)
{
    const Ref<Node> tile = makeEquipTile(equip);
    // The mark is set here and not in makeEquipTile(), whose other callers must see to Image_worn
    // themselves.
    tile->get("Image_worn").setVisible(equip.isEquiped());
    place.get("Panel_tile").addChild(tile);
}

std::string bonusWithSign(std::int64_t bonus)
{
    return vq::common::percentText(bonus, vq::common::Plus::always);
}

std::vector<Ref<Node>> bonusLines(const Node& pattern, const std::vector<EquipBonus>& bonuses, const BonusText& text,
                                  std::size_t before)
{
    constexpr Color malus{235, 94, 107}, colours[] = {{81, 47, 14}, {138, 98, 56}};
    std::vector<Ref<Node>> lines;
    for (const EquipBonus& bonus : bonuses) {
        const AttrRow* attribute = game.data.attr.bySid(bonus.attribute);
        // A bonus whose attribute is not in the table gets no line, so the result can be shorter
        // than `bonuses`.
        if (!attribute) continue;
        const Ref<Node> line = pattern.clone();
        // Counts the lines made, not the bonuses read, so a skipped one does not break the turns.
        // With 3 lines before, the first new one takes the second colour.
        const Color colour = colours[(before + lines.size()) % 2];
        line->get<Label>("Label_attribute").setText(attribute->desc);
        line->get<Label>("Label_attribute").setTextColor(colour);
        line->get<Label>("Label_bonus").setText(text(bonus.value));
        // Only the number turns red; the name of the attribute keeps its turn.
        line->get<Label>("Label_bonus").setTextColor(bonus.value < 0 ? malus : colour);
        lines.push_back(line);
    }
    return lines;
}

void addBonuses(ListView& list, const Node& pattern, const std::vector<EquipBonus>& bonuses, const BonusText& text)
{
    // The count is taken once, before the first line is appended, so lines already in the list
    // carry on the colours.
    for (const Ref<Node>& line : bonusLines(pattern, bonuses, text, list.count())) list.append(line);
}
