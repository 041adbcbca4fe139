/*
 * Draws gems and materials, singly or as a list of owned ones. show builds the cells and tags each
 * with its sid; setCount and choose later find them by that tag, so a page can change a number or
 * the light without a rebuild.
 */
#include "ui/smith/goodsCells.h"

#include "player.h"
#include "ui/common/equipTile.h"
#include "vq/uiEffect.h"

using namespace engine;

void showGood(Node& place, const Good& good)
{
    auto& frame = place.get<Image>("Image_frame");
    auto& picture = place.get<Image>("Image_good");
    frame.setVisible(static_cast<bool>(good));
    picture.setVisible(static_cast<bool>(good));
    if (good) {
        frame.setImage(qualityFrame(good.quality));
        picture.setImage(good.picture);
    }
    // The name label is optional, so layouts without one can be used too.
    if (auto* name = place.find<Label>("Label_name")) name->setText(good.name);
}

GoodsCells::GoodsCells(ListView& list, Wire wire_, const std::string& layout, int perRow)
    : rows(list, layout, perRow), wire(std::move(wire_))
{
}

void GoodsCells::show(Goods kind)
{
    // Both are cleared together: `cells` points at nodes that belong to the rows.
    rows.clear();
    cells.clear();
    for (const Good& good : ownedGoods(kind)) {
        Node& cell = rows.add();
        showGood(cell, good);
        cell.setTag(static_cast<int>(good.sid));
        cells.push_back(&cell);
        // The cell must be in `cells` by now, or setCount would not find it.
        setCount(good.sid, player.getItemNum(good.sid));
        wire(cell, good.sid);
    }
}

void GoodsCells::setCount(std::int64_t sid, std::int64_t count)
{
    constexpr Color plenty{255, 255, 255}, none{255, 122, 92}, grey{110, 110, 110};
    const auto cell = std::ranges::find(cells, sid, &Node::tag);
    // A sid without a cell is ignored, so callers need not check what is listed.
    if (cell == cells.end()) return;
    auto& number = (*cell)->get<Label>("Label_num");
    number.setText(count);
    number.setTextColor(count > 0 ? plenty : none);
    for (const char* part : {"Image_frame", "Image_good"}) (*cell)->get(part).setTint(count > 0 ? plenty : grey);
}

void GoodsCells::choose(std::int64_t sid)
{
    // Visits every cell, so that the light of the former choice goes out.
    for (Node* cell : cells)
        vq::uiEffect::loopIn(cell->get("Panel_light"), cell->tag() == sid, {"common", "gem_select2", 30, 1.0 / 15});
}
