/*
 * Lists the hero's bonuses under three headings. The constructor walks a fixed table of attribute
 * ids, looks up each one's text in the game data and its value in player.hero, and clones a
 * heading or a line for it. Nothing is refreshed later: the values are those of the moment of
 * opening.
 */
#include "ui/hero/heroBoosts.h"

#include "dataMgr/hero.h"
#include "game.h"
#include "player.h"
#include "ui/frame/popFrame.h"
#include "vq/common.h"
#include "vq/lang.h"
#include "vq/tables/heroRows.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

struct Group {
    int title;
    std::vector<int> attributes;
};

// The order here is the order on the screen. An id without a row in game.data.attr is left out.
const Group groups[] = {
    {2504, {1, 21, 11, 31, 2, 22, 12, 32, 3, 23, 13, 33, 51, 52}},     // by type of troops
    {2505, {43, 41, 42, 44, 110, 47, 301, 302, 45}},                   // of the whole army
    {2506, {107, 106, 109, 102, 103, 104, 105, 101, 111}},             // of the realm
};

}  // namespace

UI_heroBoosts::UI_heroBoosts()
{
    addChildUI(make<UI_popFrame2>(getStrByID(2502)));
    openPlain("heroBoosts.json");
    label("Label_power").setText(vq::format(getStrByID(2032), player.getPower()));
    auto& rows = list("ListView_boosts");
    const Ref<Node> heading = rows.takeTemplate("Panel_heading"), line = rows.takeTemplate("Panel_boost");
    for (const Group& group : groups) {
        rows.append(heading->clone());
        rows.items().back()->get<Label>("Label_title").setText(getStrByID(group.title));
        bool banded = false;
        for (const int id : group.attributes) {
            const AttrRow* attribute = game.data.attr.bySid(id);
            if (!attribute) continue;
            const std::int64_t bonus = player.hero->getAttrAddn(id);
            const Ref<Node> row = line->clone();
            row->get("Image_band").setVisible(banded);
            row->get<Label>("Label_attribute").setText(attribute->desc);
            row->get<Label>("Label_bonus").setText(bonus == 0 ? "0" : vq::common::percentText(bonus));
            rows.append(row);
            // Flipped only after a row was added, so a skipped id doesn't break the banding: if
            // the second of three is unknown, the third gets the band.
            banded = !banded;
        }
    }
}
