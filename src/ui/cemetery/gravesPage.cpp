/*
 * Turns the server's lists of dead heroes into rows of a list view. Both kinds of list run through
 * addRows, which builds the shared part of a row and leaves the text to the caller's function.
 * UI_executeHero requests its own list as it is built, so its page stays empty until the reply.
 */
#include "ui/cemetery/gravesPage.h"

#include "game.h"
#include "playerData/lordName.h"
#include "ui/common/heroRows.h"
#include "vq/common.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/tables/heroRows.h"

using vq::lang::getStrByID;

namespace {

// Positions in a hero's array, so their order is that of the server; COMPLETE is the length of a
// full row, 6.
enum Field : std::size_t { SID, NAME, LORD, ALLIANCE, LEVEL, TIME, COMPLETE };

template <class Text> void addRows(engine::ListView& list, const Record& heroes, Text textOf)
{
    constexpr int longestName = 10;
    HeroRows rows(list);
    for (const Record& hero : heroes) {
        // A row with fewer than six entries is skipped, as the fields are read by position.
        if (!hero.is_array() || hero.size() < COMPLETE) continue;
        rows.add({.sid = vq::num(hero, SID), .name = getStrByID(7619) + vq::common::omitString(vq::text(hero, NAME), longestName),
                  .level = getStrByID(7804) + vq::text(hero, LEVEL), .text = textOf(hero)});
    }
}

}  // namespace

GravesPage::GravesPage()
{
    openPlain("heroList.json");
}

void GravesPage::showFallen(const Record& heroes)
{
    // The text comes from the local hero table; a sid unknown there leaves it blank.
    addRows(list("ListView_heroes"), heroes, [](const Record& hero) {
        const HeroRow* row = game.data.hero.bySid(vq::num(hero, SID));
        return row ? row->desc : std::string();
    });
    if (heroes.empty()) label("Label_empty").setText(getStrByID(7936));
}

void GravesPage::showExecuted(const Record& heroes, bool withAlliance)
{
    constexpr int longestLord = 24;
    addRows(list("ListView_heroes"), heroes, [withAlliance](const Record& hero) {
        const std::string lord = lordName(withAlliance ? vq::text(hero, ALLIANCE) : "", vq::text(hero, LORD));
        return getStrByID(5099) + vq::common::omitString(lord, longestLord) + "\n" + getStrByID(7935) + vq::datetime::strDate(vq::num(hero, TIME));
    });
    if (heroes.empty()) label("Label_empty").setText(getStrByID(7937));
}

UI_executeHero::UI_executeHero()
{
    operate(nullptr, 22, 4, Record::object(), [this](const Record& reply) {
        constexpr bool withAlliance = true;
        showExecuted(vq::at(reply, "kill"), withAlliance);
    });
}
