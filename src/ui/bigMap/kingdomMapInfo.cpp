/*
 * Draws the controls over the kingdom map: buttons for search, bookmarks and the world map, a
 * timer, and an arrow that points to the player's city. setDisInfo() takes the city and the centre
 * of the view, hides the arrow when the city is near, and otherwise places it with one of two
 * functions: arrowWithin() for the kingdom in view, arrowToKingdom() when the city's kingdom is
 * another one.
 */
#include "ui/bigMap/kingdomMapInfo.h"

#include "game.h"
#include "obj/cdBox.h"
#include "player.h"
#include "scene/kingdomMap.h"
#include "scene/worldMap.h"
#include "ui/bigMap/bookMark.h"
#include "ui/bigMap/search.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/text.h"

#include <cmath>
#include <numbers>

using namespace engine;

HomeArrow arrowWithin(int dx, int dy, Size panel)
{
    const double across = std::abs(dx), down = std::abs(dy);
    const double towards = dx > 0 ? 1 : -1, up = dy < 0 ? 1 : -1;
    const Vec half{panel.width / 2, panel.height / 2};
    Vec place = half;
    // The longer direction decides which edge the arrow sits on. In a panel of 1000 by 600, dx 10
    // and dy 5 give x 1000 and y 300 - 300 * 5 / 10 = 150; the clamp below then pulls x back to
    // 900. Map y grows downwards and panel y upwards, hence the sign of up.
    if (across > down) place = {half.x + towards * half.x, half.y + up * half.x * down / across};
    else place = {half.x + (down > 0 ? towards * half.y * across / down : 0), half.y + up * half.y};
    place.x = std::clamp(place.x, panel.width / 10, panel.width * 9 / 10);
    place.y = std::clamp(place.y, panel.height / 10, panel.height * 9 / 10);
    // Measured from straight up: 0 for a city above, 180 for one below. towards makes it negative
    // on the left.
    const double fromTop = std::atan2(across, -static_cast<double>(dy)) * 180 / std::numbers::pi;
    return {place, towards * fromTop, dx > 0 ? 270.0 : 90.0};
}

HomeArrow arrowToKingdom(int right, int down, Size panel)
{
    const auto sign = [](int way) { return (way > 0) - (way < 0); };
    // Just the signs count, so the arrow has eight directions. A kingdom 2 to the right and 1 up
    // gives 1 and 1: rotation 45, at nine tenths of width and height.
    const int across = sign(right), up = -sign(down);
    const double rotation = std::atan2(across, up) * 180 / std::numbers::pi;
    const double upright = up < 0 ? 180 : 0;
    return {{panel.width * (0.5 + 0.4 * across), panel.height * (0.5 + 0.4 * up)}, rotation,
            across > 0 ? 270 : across < 0 ? 90 : upright};
}

UI_KingdomMapInfo::UI_KingdomMapInfo()
{
    openPlain("kindomMapInfo.json");
    onTap("Panel_position", [this] { addModalUI(make<UI_search>()); });
    onTap("Image_arrow", [] {
        if (const Ref<kingdomMap> map = kingdomMap::find()) map->gotoPosition(player.serverMgr->getMyPosition());
    });
    onTap("Image_bookmark", [this] { addUI(make<UI_bookMark>()); });
    onTap("Image_world", [this] { scene()->onExitAnim([] { make<worldMap>()->enter(); }); });
    widget("Panel_timer").setVisible(player.cdBox->running(CDTYPE::CROSS_KINGDOM));
    heartbeat(0);
}

void UI_KingdomMapInfo::heartbeat(double)
{
    Node& timer = widget("Panel_timer");
    // Visibility is decided in the constructor and once the time runs out the timer is hidden; no
    // later beat brings it back.
    if (!timer.visible()) return;
    const std::int64_t left = player.cdBox->getCDInfo(CDTYPE::CROSS_KINGDOM).cd;
    timer.setVisible(left > 0);
    label("Label_timer").setText(vq::datetime::strTime(left));
}

void UI_KingdomMapInfo::setDisInfo(ServerMgr::Position city, const ServerMgr::WorldPosition& centre)
{
    constexpr int nearAcross = 3, nearDown = 5;
    const int dx = city.x - centre.x, dy = city.y - centre.y;
    auto& arrow = widget<Image>("Image_arrow");
    // Hidden while the city is at most 2 fields across and 4 down from the centre.
    arrow.setVisible(std::abs(dx) >= nearAcross || std::abs(dy) >= nearDown);
    if (!arrow.visible()) return;

    const Size panel = widget("Panel_view").size();
    const auto [kx, ky] = player.serverMgr->getWorldPos(player.serverMgr->getMyPosServerID());
    // A kx of 0 means that the city's kingdom has no place in the world, and the arrow is then
    // drawn as within this one.
    const bool abroad = kx != 0 && (kx != centre.kx || ky != centre.ky);
    const HomeArrow look = abroad ? arrowToKingdom(kx - centre.kx, ky - centre.ky, panel) : arrowWithin(dx, dy, panel);
    arrow.setPosition(look.place);
    arrow.setRotation(look.rotation);
    label("Label_distance").setRotation(look.textRotation);
    // Rounded up: 10 across and 5 down are 11.18 fields and show as 12. Abroad, a fixed text takes
    // the place of the number.
    const auto distance = static_cast<std::int64_t>(std::ceil(std::hypot(dx, dy)));
    label("Label_distance").setText(abroad ? vq::lang::getStrByID(12104) : vq::format(vq::lang::getStrByID(12103), distance));
}
