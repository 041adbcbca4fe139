/*
 * Fills three input fields from the map's present position and sends the map to what stands in
 * them. The position from the opening is also the fallback for a coordinate that cannot be read.
 * Both buttons that travel end in go, which takes the kingdom's name from its field and closes the
 * dialog.
 */
#include "ui/bigMap/search.h"

#include "game.h"
#include "player.h"
#include "scene/kingdomMap.h"
#include "vq/lang.h"
#include "vq/tables/systemRows.h"

#include <charconv>

using vq::uiHelper::EditboxCtrl;

namespace {

// What is typed, held within the kingdom; no number keeps the present one.
int coordinate(const std::string& text, int present, int end)
{
    int typed = present;
    const auto [rest, fault] = std::from_chars(text.data(), text.data() + text.size(), typed);
    // The whole text has to be a number: "12a", an empty field or an overflowing one keeps the
    // present value. With an end of 512, "9999" becomes 511 and "-3" becomes 0.
    return fault == std::errc() && rest == text.data() + text.size() ? std::clamp(typed, 0, end - 1) : present;
}

Ref<EditboxCtrl> field(Label& label, const std::string& text, int longest)
{
    Ref<EditboxCtrl> box = vq::uiHelper::labelBind2EditBox(label);
    box->setString(text);
    box->setMaxLength(longest);
    return box;
}

}  // namespace

UI_search::UI_search()
{
    openPopup("search.json", vq::lang::getStrByID(1216));
    const Ref<kingdomMap> map = kingdomMap::find();
    // Without a kingdom map the fields start from a default position.
    const kingdomMap::WorldPosition present = map ? map->getCurPosition() : kingdomMap::WorldPosition{};
    const ServerListRow* server = player.serverMgr->getServerByPos(present.kx, present.ky);
    kingdom = field(label("Label_kingdom"), server ? server->name : std::string(), 10);
    x = field(label("Label_x"), std::to_string(present.x), 4);
    y = field(label("Label_y"), std::to_string(present.y), 4);
    x->setNumbersOnly();
    y->setNumbersOnly();
    onTap("Button_cancel", [this] { close(); });
    onTap("Button_go", [this, present] {
        go(coordinate(x->getString(), present.x, kingdomGrid::width), coordinate(y->getString(), present.y, kingdomGrid::height));
    });
    // The centre is a fixed place, but the kingdom still comes from the field, so this can lead to
    // the middle of another one.
    onTap("Button_centre", [this] { go(256, 512); });
}

void UI_search::go(int toX, int toY)
{
    // Looked up again, as the map may have gone since the dialog opened; then it just closes.
    if (const Ref<kingdomMap> map = kingdomMap::find()) map->gotoPosition({toX, toY}, kingdom->getString());
    close();
}
