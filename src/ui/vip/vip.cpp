/*
 * Shows the VIP page: a strip of levels with a marker for the player's points, and a grid of level
 * icons that open the details. The constructor builds both grids once and keeps the positions and
 * lock pictures that they yield. refresh() then works from these on every VIP message, while
 * heartbeat() rewrites only the remaining time.
 */
#include "ui/vip/vip.h"

#include "dataMgr/vipStatus.h"
#include "game.h"
#include "player.h"
#include "ui/common/grid.h"
#include "ui/vip/privileges.h"
#include "ui/vip/vipDetails.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/text.h"
#include "vq/uiEffect.h"

#include <algorithm>

using namespace engine;
using vq::lang::getStrByID;

namespace {

std::string inBrackets(std::int64_t points) { return "(" + std::to_string(points) + ")"; }

}  // namespace

UI_vip::UI_vip()
{
    openPage("vip.json", "VIP");
    // Both grids must exist before refresh(), which reads places and dereferences the pointers in
    // locks. The same holds for shine below.
    showStrip();
    showIcons();
    onTap("Image_getPoints", [this] { openVipPoints(*this); });
    onTap("Image_vipOn", [this] { openVipCards(*this); });
    shine = vq::uiEffect::btnUpgrade(widget("Image_vipOn"));
    label("Label_streak").setText(vq::format(getStrByID(3712), player.vipStatus->getStreakDay()));
    refresh();
    // Fills the time label at once instead of leaving the layout's text until the first real beat.
    heartbeat(0);
    listen<MSG::VIP>([this] { refresh(); });
}

void UI_vip::heartbeat(double dt)
{
    UI::heartbeat(dt);
    label("Label_time").setText(vq::datetime::strTime(player.vipStatus->getCD()));
}

void UI_vip::showStrip()
{
    Node& strip = widget("Panel_headCont");
    // The Ref keeps the pattern alive after it leaves its parent; it is still needed for the
    // copies and for its position.
    const Ref<Node> pattern = &strip.get("Panel_place");
    pattern->removeFromParent();
    const Ref<Node> grid = makeGrid(*pattern, levels, levels, [this, &pattern](Node& place, int level) {
        const VipRow* row = game.data.vip.atLevel(level);
        place.get<Label>("Label_lv").setText(level);
        place.get<Label>("Label_num").setText(row ? inBrackets(row->points) : "");
        // The middle of a place, in the strip's coordinates: the grid will stand at the pattern's
        // position, so that offset is added. With 20 for the pattern, 100 for the place and a
        // width of 40, the result is 140.
        places[static_cast<std::size_t>(level - 1)] = pattern->position().x + place.position().x + place.size().width / 2;
    });
    grid->setPosition(pattern->position());
    strip.addChild(grid);
}

void UI_vip::showIcons()
{
    constexpr int perRow = 5;
    Node& view = widget("Panel_vipView");
    const Ref<Node> pattern = &view.get("Panel_icon");
    pattern->removeFromParent();
    const Ref<Node> grid = makeGrid(*pattern, levels, perRow, [this](Node& icon, int level) {
        icon.get<Image>("Image_icon").setImage(vq::format("%svip_icon_%d.png", config.dirUI.common, level));
        // A plain pointer, valid as long as the icon stays in the page.
        locks[static_cast<std::size_t>(level - 1)] = &icon.get("Image_lock");
        onTap(icon, [this, level] { addUI(make<UI_vipDetails>(level)); });
    });
    grid->setPosition(pattern->position());
    view.addChild(grid);
}

void UI_vip::refresh()
{
    constexpr int firstDay = 100, eachDay = 10, mostDays = 30;      // points for a login
    const VipStatus& vip = *player.vipStatus;
    setProgress();
    // At level 3 the locks of levels 1 to 3 are hidden and those of 4 to 10 are shown.
    for (int level = 1; level <= levels; ++level) locks[static_cast<std::size_t>(level - 1)]->setVisible(level > vip.getLv());
    label("Label_lv_now").setText(vip.getLv());
    label("Label_point").setText(vq::format(getStrByID(3711), vip.getPoints()));
    // A streak of 12 days gives 100 + 10 * 12 = 220; from 30 days on it stays at 400.
    label("Label_point_r").setText(vq::format(getStrByID(3711), firstDay + eachDay * std::min(vip.getStreakDay(), mostDays)));
    shine->setVisible(!vip.isActive());
}

void UI_vip::setProgress()
{
    // Level 0 is treated as 1, because placeOf() has no entry below that.
    const int level = std::clamp(player.vipStatus->getLv(), 1, levels);
    const std::int64_t points = player.vipStatus->getPoints();
    double x = placeOf(level);
    const VipRow *row = game.data.vip.atLevel(level), *next = level < levels ? game.data.vip.atLevel(level + 1) : nullptr;
    // Moves the marker between two levels in proportion to the points: 150 points between 100 and
    // 200 put it halfway. The last level, a missing row or equal points leave it on its level,
    // which also avoids a division by zero.
    if (row && next && next->points > row->points)
        x += (placeOf(level + 1) - x) * static_cast<double>(points - row->points) / static_cast<double>(next->points - row->points);
    Node& marker = widget("Image_p");
    marker.setPosition(x, marker.position().y);
    marker.get<Label>("Label_num").setText(inBrackets(points));
    // The percentage follows the marker's position and not the points, so the bar ends where the
    // marker stands even though levels are unequally far apart in points.
    widget<ProgressBar>("ProgressBar_vip").setPercent((x - placeOf(1)) * 100 / (placeOf(levels) - placeOf(1)));
}
