/*
 * Moves the player's city, keeps his bookmarks and lists the kings of the kingdoms. Both kinds of
 * move go through moveTo(), which checks the target and takes the payment, and only then do they
 * write the new place into the city's record. The bookmarks live in one list here, where kingdom,
 * x and y together identify a row.
 */
#include "server/travels.h"

#include "server/words.h"

namespace standIn {

namespace {
enum { CLOSED = 3, TAKEN = 5, ARMIES_OUTSIDE = 6, GONE = 7 };
constexpr int savedTwice = 1;
}

// `tiles` holds the answer to world command 1 as it is registered at this moment. One that is
// registered later would not be seen here.
Travels::Travels(const Surroundings& with)
    : city(with.city), world(with.world), tiles(with.answers.world[1]),
      bookmarks({{Words{"河边的麦田", "河邊的麥田", "Wheat by the river", "강가의 밀밭"}, 1, 130, 440, 1}, {"Mara", 1, 104, 396, 2},
                 {Words{"Gorm的老巢", "Gorm的老巢", "Gorm's den", "Gorm의 소굴"}, 3, 200, 300, 3}})
{
    auto& answers = with.answers.operations;
    answers[{22, 10}] = [this](const Record& order) { return moveCity(order); };
    answers[{22, 9}] = [this](const Record& order) { return changeKingdom(order); };
    answers[{11, 0}] = [this](const Record&) { return Record{{"result", 0}, {"coordinate", bookmarks}}; };
    answers[{11, 1}] = [this](const Record& order) { return addBookmark(order); };
    answers[{11, 2}] = [this](const Record& order) { return deleteBookmark(order); };
    answers[{11, 3}] = [this](const Record& order) { return editBookmark(order); };
    with.answers.world[10] = [this](const Record&) { return kings(); };
}

// The checks run from the kingdom to the tile, and the item is taken last, so an order refused for
// its target or for armies outside costs nothing. The result of takeItem() is passed on as the
// refusal.
int Travels::moveTo(const Record& order)
{
    const ServerListRow* kingdom = kingdoms->bySid(vq::num(order, "k"));
    const ItemRow* item = items->bySid(vq::num(order, "sid"));
    if (!kingdom || kingdom->status != 0) return CLOSED;
    if (city.stock("armyNum") + city.stock("viewNum") > 0) return ARMIES_OUTSIDE;
    if (isTaken(order)) return TAKEN;
    return item ? city.takeItem(*item, vq::num(order, "gold")) : NO_ITEM;
}

bool Travels::isTaken(const Record& order) const
{
    // Asks the map's own answer with range 0, so the check sees what the map shows at that place.
    // A city, pool or boss there blocks the move.
    const Record there = tiles({{"path", "kingdom" + std::to_string(vq::num(order, "k")) + "/"}, {"x", vq::num(order, "x")}, {"y", vq::num(order, "y")}, {"range", 0}});
    for (const char* kind : {"city", "pool", "boss"})
        if (!vq::at(there, kind).empty()) return true;
    return false;
}

Record Travels::moveCity(const Record& order)
{
    if (const int refusal = moveTo(order)) return refuse(refusal);
    // Compared before the record changes. A move within the kingdom leaves k alone, and serverID
    // stays as it is in either case, unlike in changeKingdom().
    const bool abroad = vq::num(order, "k") != city.stock("k");
    for (const char* field : {"x", "y"}) city.set(field, vq::num(order, field));
    if (abroad) city.set("k", vq::num(order, "k"));
    return {{"result", 0}, {"x", vq::num(order, "x")}, {"y", vq::num(order, "y")}};
}

// The player belongs to another server from now on, which knows him by a new key.
Record Travels::changeKingdom(const Record& order)
{
    // Checked before moveTo(), which would already have taken the item from a player who may not
    // leave because of his alliance.
    if (city.stock("league") != 0) return refuse(NOT_ALLOWED);
    if (const int refusal = moveTo(order)) return refuse(refusal);
    for (const char* field : {"k", "x", "y"}) city.login[field] = vq::num(order, field);
    // From here on the player's own kingdom is the new one for whatever compares with serverID,
    // such as kings() below.
    city.login["serverID"] = vq::num(order, "k");
    city.login["v_q_key"] = "stand-in-key-" + std::to_string(vq::num(order, "k"));
    return {{"result", 0}, {"id", city.login["v_q_key"]}};
}

// The kings are those of the fortresses. One kingdom has none yet, and one is still to be founded.
Record Travels::kings() const
{
    constexpr std::int64_t day = 86400;
    const std::int64_t now = city.now();
    const Lord &king = world.lord("Rolf"), &me = world.player();
    const std::string tag = world.tag(king);
    Record rows = {{1, tag, king.name, now - 212 * day - 4000}, {3, tag, king.name, now - 96 * day - 9000},
                   {4, "", "", now - 5 * day - 30000}, {7, tag, king.name, now - 41 * day - 700}};
    // The row of the player's own kingdom gets his tag and name but keeps its number and time.
    // With serverID 3 the second row changes; with 5 none does.
    for (Record& row : rows)
        if (row[0] == city.login["serverID"]) row = {row[0], world.tag(me), me.name, row[3]};
    return {{"result", 0}, {"king", rows}};
}

// --- bookmarks

Record::iterator Travels::bookmarkAt(const Record& order)
{
    // Name and kind are left out of the comparison, so a second bookmark for the same place is
    // refused even under another name.
    return std::ranges::find_if(bookmarks, [&](const Record& row) {
        return vq::num(row, 1) == vq::num(order, "id") && vq::num(row, 2) == vq::num(order, "x") && vq::num(row, 3) == vq::num(order, "y");
    });
}

Record Travels::addBookmark(const Record& order)
{
    if (bookmarkAt(order) != bookmarks.end()) return refuse(savedTwice);
    bookmarks.push_back({vq::text(order, "name"), vq::num(order, "id"), vq::num(order, "x"), vq::num(order, "y"), vq::num(order, "subtype")});
    return accept();
}

Record Travels::deleteBookmark(const Record& order)
{
    const auto bookmark = bookmarkAt(order);
    if (bookmark == bookmarks.end()) return refuse(GONE);
    bookmarks.erase(bookmark);
    return accept();
}

// Changes only name and kind. The place serves as the key for finding the row and stays as it was.
Record Travels::editBookmark(const Record& order)
{
    const auto bookmark = bookmarkAt(order);
    if (bookmark == bookmarks.end()) return refuse(GONE);
    (*bookmark)[0] = vq::text(order, "name");
    (*bookmark)[4] = vq::num(order, "subtype");
    return accept();
}

}  // namespace standIn
