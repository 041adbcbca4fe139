/*
 * Lists the player's bookmarks by kind and lets him visit, edit or delete them. They are fetched
 * from the server once if the player object has none loaded; after that a change of tab refills
 * the list from memory. rows maps a bookmark's index to its node in the list, so that news of a
 * change can redraw or remove one row without a refill. Both are filled and emptied together.
 */
#include "ui/bigMap/bookMark.h"

#include "dataMgr/serverMgr.h"
#include "game.h"
#include "obj/bookMark.h"
#include "player.h"
#include "playerData/placeText.h"
#include "scene/kingdomMap.h"
#include "ui/bigMap/addBookMark.h"
#include "ui/msgBox/msgBox.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {
// Also the bound of the known kinds: types 1 to 3 have a tab and a picture each, the picture at
// type - 1.
constexpr int everyKind = 4;                                // the last tab
constexpr const char* pictures[] = {"kd_like.png", "kd_friend.png", "kd_enemy.png"};
}

UI_bookMark::UI_bookMark() : tabs("Button_tab", everyKind, everyKind)
{
    openPage("bookMarkMgr.json", getStrByID(5122));
    pattern = list("ListView_bookmarks").takeTemplate("Panel_bookmark");
    tabs.wire(*root, [this] { fill(); });
    listen<MSG::BIGMAP_BOOKMARK>([this](const BookmarkNews& news) { changed(news); });
    label("Label_empty").setVisible(false);
    if (player.getBookMark()) fill();
    else operate(nullptr, 11, 0, Record::object(), [this](const Record& reply) {
        player.parseBookMark(vq::at(reply, "coordinate"));
        fill();
    });
}

void UI_bookMark::fill()
{
    rows.clear();
    list("ListView_bookmarks").clear();
    showWhetherEmpty();
    // A tab can be tapped before the reply has brought the bookmarks; the list then just stays
    // empty.
    if (!player.getBookMark()) return;
    for (const BookMark& each : *player.getBookMark()) {
        // A bookmark of an unknown type is left out of every tab, even the one for all kinds.
        const bool known = each.type >= 1 && each.type < everyKind;
        if (!known || (tabs.chosen() != everyKind && tabs.chosen() != each.type)) continue;
        list("ListView_bookmarks").append(rows[each.index] = makeRow(each));
    }
}

void UI_bookMark::showWhetherEmpty()
{
    // Looks at all bookmarks and not at the chosen tab: a tab without rows shows no such label
    // while another kind has some. Before loading it stays hidden, as nothing is known yet.
    label("Label_empty").setVisible(player.getBookMark() && player.getBookMark()->empty());
}

Ref<Node> UI_bookMark::makeRow(const BookMark& bookmark)
{
    const auto& [k, x, y] = bookmark.position;
    const Ref<Node> row = pattern->clone();
    show(*row, bookmark);
    row->get<Label>("Label_position").setText(vq::format(getStrByID(1220), kingdomName(k), x, y));
    row->get<Button>("Button_go").setEnabled(player.serverMgr->getWorldPos(k).first != 0);
    // The handlers keep the index and look the bookmark up when tapped, since it may have been
    // edited or deleted after the row was made.
    const int index = bookmark.index;
    Node& removes = row->get("Button_delete");
    onTap(removes, [this, index, &removes] { remove(index, removes); });
    onTap(row->get("Button_edit"), [this, index] {
        if (const BookMark* present = player.getBookMarkByIndex(index)) addModalUI(make<UI_addBookMark>(*present));
    });
    onTap(row->get("Button_go"), [this, index] { goTo(index); });
    return row;
}

void UI_bookMark::show(Node& row, const BookMark& bookmark)
{
    // fill() passes types 1 to 3, but changed() hands on whatever the news holds. The clamp keeps
    // the array index within 0 to 2: type 0 gives the first picture, type 7 the last.
    row.get<Image>("Image_kind").setImage(config.dirUI.common + pictures[std::clamp(bookmark.type, 1, 3) - 1]);
    row.get<Label>("Label_name").setText(bookmark.name);
}

void UI_bookMark::goTo(int index)
{
    const Ref<kingdomMap> map = kingdomMap::find();
    const BookMark* bookmark = player.getBookMarkByIndex(index);
    if (map && bookmark) map->gotoPosition({bookmark->position.x, bookmark->position.y}, {}, bookmark->position.k);
    close();
}

void UI_bookMark::remove(int index, Node& button)
{
    // The button is held by a Ref because a refill may drop its row while the question is open.
    // The bookmark is looked up after the player agrees, as it may be gone by then.
    UI_msgBox::ask(*this, 5073, 5074, [this, index, button = Ref<Node>(&button)] {
        const BookMark* bookmark = player.getBookMarkByIndex(index);
        if (!bookmark) return;
        const auto& [k, x, y] = bookmark->position;
        operate(button.get(), 11, 2, {{"id", k}, {"x", x}, {"y", y}}, [index](const Record&) { player.deleteBookMark(index); });
    });
}

void UI_bookMark::changed(const BookmarkNews& news)
{
    // News of a bookmark without a row, such as one of another tab, changes nothing but the label
    // for an empty list.
    const auto row = rows.find(news.index);
    if (row != rows.end() && news.change == BookmarkNews::DELETED) {
        // The list must let go of the node first: erasing the entry makes the iterator invalid.
        list("ListView_bookmarks").remove(row->second.get());
        rows.erase(row);
    } else if (row != rows.end() && news.bookmark) {
        show(*row->second, *news.bookmark);
    }
    showWhetherEmpty();
}
