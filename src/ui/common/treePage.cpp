/*
 * Fills the places of a tree layout with tiles and joins them with lines. showItems may run again
 * after a change: a tile is made once for each place and then only gets new contents, while the
 * lines are removed and drawn anew. Items without a place in the layout are left out.
 */
#include "ui/common/treePage.h"

#include "vq/text.h"
#include "vq/uiHelper.h"

using namespace engine;

Node* TreePage::placeOf(std::int64_t id) const
{
    return root->find("Panel_" + std::to_string(id));
}

void TreePage::showItems(const std::vector<Item>& items)
{
    for (const Item& item : items)
        if (placeOf(item.id)) showItem(item);
    drawLines(items);
}

void TreePage::showItem(const Item& item)
{
    constexpr Color dark{64, 64, 64};
    Node& place = *placeOf(item.id);
    // Only an empty place gets a tile and its tap handler, so later calls add no second ones.
    if (place.children().empty()) {
        const Ref<Node> tile = loadLayout(config.dirUI.root + "treeItem.json");
        tile->setAnchor(0.5, 0.5);
        tile->setScale(vq::uiHelper::RA_scale);
        tile->setPosition(place.size().width / 2, place.size().height / 2);
        onTap(*tile, [this, id = item.id] { itemTapped(id); });
        place.addChild(tile);
    }
    place.get<Image>("Image_item").setImage(item.picture);
    place.get<Label>("Label_name").setText(item.name);
    place.get<Label>("Label_level").setText(vq::format("%d/%d", item.level, item.maxLv));
    // A maxLv of 0 would divide by zero, so the bar is set to 0 then.
    place.get<ProgressBar>("Bar_level").setPercent(item.maxLv > 0 ? 100.0 * item.level / item.maxLv : 0);
    place.get("Panel_look").setTint(item.locked ? dark : Color{});
    place.get("Image_lock").setVisible(item.locked);
}

// From each item down to halfway, across, and on down to what needs it. Lit ones lie above the others.
void TreePage::drawLines(const std::vector<Item>& items)
{
    const double thickness = 12 * vq::uiHelper::RA_scale;
    if (lines) lines->removeFromParent();
    lines = make<Node>();
    widget("Panel_tree").addChild(lines, -1);
    const auto piece = [&](Vec from, Vec to, bool lit) {
        const bool across = from.y == to.y;
        auto line = make<Image>(config.dirUI.common + (lit ? "skillLine_unlock" : "skillLine_lock") + (across ? "H.png" : "V.png"));
        // A piece across is longer by one thickness, so it reaches half of that past both ends and
        // fills the corners: from 100 to 300 at thickness 12 it is 212 long.
        line->setSize(across ? Size{std::abs(to.x - from.x) + thickness, thickness} : Size{thickness, std::abs(to.y - from.y)});
        line->setPosition((from + to) * 0.5);
        lines->addChild(line, lit);
    };
    for (const Item& item : items) {
        for (const std::int64_t id : item.needs) {
            const auto need = std::ranges::find(items, id, &Item::id);
            if (need == items.end() || !placeOf(id) || !placeOf(item.id)) continue;
            const Vec from = placeOf(id)->position(), to = placeOf(item.id)->position();
            const double middle = (from.y + to.y) / 2;
            // Lit takes both ends: the item unlocked and the needed one at level 1 or more.
            const bool lit = !item.locked && need->level > 0;
            piece(from, {from.x, middle}, lit);
            if (from.x != to.x) piece({from.x, middle}, {to.x, middle}, lit);
            piece({to.x, middle}, to, lit);
        }
    }
}
