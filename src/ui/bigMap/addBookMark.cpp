/*
 * Lets the player name a place on the map and choose one of three kinds for it, as a new bookmark
 * or as a change to an old one. Both public constructors turn their input into the same values and
 * hand them to a private one, which builds the pop-up. save() asks the server first and changes
 * the player's own list once it accepts, so that the two agree.
 */
#include "ui/bigMap/addBookMark.h"

#include "game.h"
#include "obj/bookMark.h"
#include "player.h"
#include "ui/msgBox/msgBox.h"
#include "vq/lang.h"
#include "vq/tables/systemRows.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

constexpr int kinds = 3;

// Gives 0 if no kingdom is found at the place; save() then sends that as the id.
std::int64_t kingdomAt(const ServerMgr::WorldPosition& place)
{
    const ServerListRow* kingdom = player.serverMgr->getServerByPos(place.kx, place.ky);
    return kingdom ? kingdom->sid : 0;
}

ServerMgr::WorldPosition placeOf(const BookMark& bookmark)
{
    const auto [kx, ky] = player.serverMgr->getWorldPos(bookmark.position.k);
    return {kx, ky, bookmark.position.x, bookmark.position.y};
}

}  // namespace

// The index of 0 is a filler, as save() doesn't read it when adding.
UI_addBookMark::UI_addBookMark(const ServerMgr::WorldPosition& place_, const std::string& name_)
    : UI_addBookMark(ADD, kingdomAt(place_), place_, name_, 1, 0)
{
}

UI_addBookMark::UI_addBookMark(const BookMark& bookmark)
    : UI_addBookMark(EDIT, bookmark.position.k, placeOf(bookmark), bookmark.name, bookmark.type, bookmark.index)
{
}

// A kind out of range is clamped, 0 to 1 and 7 to 3, so that one of the marks is visible from the
// start.
UI_addBookMark::UI_addBookMark(Order order_, std::int64_t kingdom_, const ServerMgr::WorldPosition& place_, const std::string& name_, int kind_,
                               int index_)
    : order(order_), kingdom(kingdom_), place(place_), index(index_), kind(std::clamp(kind_, 1, kinds))
{
    constexpr int longestName = 20;
    openPopup("bookMark.json", getStrByID(order == ADD ? 1202 : 5456));
    label("Label_position").setText(player.serverMgr->formatPosition(place));
    name = vq::uiHelper::labelBind2EditBox(label("Label_name"));
    name->setString(name_);
    name->setMaxLength(longestName);
    // The tap handlers below hold copies of this, because the local one is gone by the time of a
    // tap.
    const auto mark = [this] {
        for (int each = 1; each <= kinds; ++each) widget("Image_chosen" + std::to_string(each)).setVisible(each == kind);
    };
    for (int each = 1; each <= kinds; ++each)
        onTap("Panel_kind" + std::to_string(each), [this, each, mark] {
            kind = each;
            mark();
        });
    mark();
    onTap("Button_ok", [this] { save(); });
}

void UI_addBookMark::save()
{
    const std::string typed = name->getString();
    const Record fields = {{"subtype", kind}, {"id", kingdom}, {"x", place.x}, {"y", place.y}, {"name", typed}};
    // Name and kind are captured as they were sent: a tap on another kind before the reply changes
    // the member, but not what is stored.
    operate(&widget("Button_ok"), 11, order, fields, [this, typed, kind = kind](const Record&) {
        if (order == ADD) player.addBookMark({typed, kingdom, place.x, place.y, kind});
        else player.editBookMark(index, kind, typed);
        close();
    }, [this](const Record& reply) {
        // Other results bring no message here. The pop-up isn't closed in either case, so what was
        // typed is kept for another try.
        constexpr int refused = 1;
        if (vq::num(reply, "result") == refused)
            UI_msgBox::tell(*this, 5549, 5550);
    });
}
