/*
 * Lays out the mails about gathering, occupation, retreat and donations. Each view reads its
 * figures from the annex by position, through a local enum or an index, and appends title, text
 * and table to the page in reading order. The order of an enum is therefore the order of the data
 * and must not be rearranged to suit the display.
 */
#include "playerData/placeText.h"
#include "ui/mail/mailViews.h"
#include "vq/lang.h"
#include "vq/text.h"

#include <numeric>

using vq::lang::getStrByID;

namespace {
constexpr int soldierTypes = 4;
}

void gatherReport(MailPage& page)
{
    enum Place : std::size_t { RESOURCE, AMOUNT, FOUND, KINGDOM, X, Y };
    const Record& annex = page.annex;
    page.title(getStrByID(7711));
    page.text(page.mail.content);
    page.place(getStrByID(7954), {vq::num(annex, KINGDOM), vq::num(annex, X), vq::num(annex, Y)}, kingdomMap::THROUGH_CLOUDS);
    page.setColumns({});
    page.heading({getStrByID(7713), getStrByID(7706)});
    // The annex counts resources from 0, rewardOf() from 1: a stored 0 becomes reward 1.
    page.reward(rewardOf(vq::num(annex, RESOURCE) + 1, vq::num(annex, AMOUNT)));
    page.heading({getStrByID(7714), getStrByID(7706)});
    // A find of 0 or less means that nothing was found, and a text takes the place of the reward.
    if (const std::int64_t found = vq::num(annex, FOUND); found > 0) page.reward(rewardOf(found));
    else page.text(getStrByID(7715));
}

void occupyReport(MailPage& page)
{
    // Only these entries are used; the numbers given skip the ones between, so TO_Y is 5.
    enum Place : std::size_t { KINGDOM = 1, TO_X = 4, TO_Y, SOLDIERS = 7 };
    const Record& annex = page.annex;
    const std::string place = vq::format(getStrByID(7718), vq::num(annex, KINGDOM), vq::num(annex, TO_X), vq::num(annex, TO_Y));
    page.title(getStrByID(7701));
    page.text(getStrByID(7702));
    page.text(vq::format(getStrByID(7704), place));
    page.setColumns({});
    page.heading({getStrByID(7705), getStrByID(7706)});
    // The names are strings 1001 to 1004, in the order of the counts. A negative count is shown as
    // 0.
    for (std::size_t i = 0; i < soldierTypes; ++i)
        page.row({getStrByID(1001 + static_cast<int>(i)), std::max<std::int64_t>(vq::num(vq::at(annex, SOLDIERS), i), 0)});
}

void retreatReport(MailPage& page)
{
    // With the name at 0, the types 1 to 4 are themselves the places of their counts.
    const auto soldiers = [&page](int type) { return vq::num(page.annex, static_cast<std::size_t>(type)); };    // the name stands first
    std::int64_t sum = 0;
    for (int type = 1; type <= soldierTypes; ++type) sum += soldiers(type);
    page.title(getStrByID(11401));
    page.text(vq::format(getStrByID(11402), vq::text(page.annex, 0), sum));
    page.setColumns({});
    page.heading({getStrByID(11403), getStrByID(11404)});
    // The sum above covers all four types, but a type with no soldiers gets no row. Type 1 is
    // named by string 11405.
    for (int type = 1; type <= soldierTypes; ++type)
        if (soldiers(type) != 0) page.row({getStrByID(11404 + type), soldiers(type)});
}

void donation(MailPage& page)
{
    enum Place : std::size_t { SILVER, FOOD, WOOD, ROCK, MINE };
    page.title(getStrByID(8201));
    page.text(page.mail.content);
    page.setColumns({});
    page.heading({getStrByID(2804), getStrByID(5106)});
    struct Line { int name; const char* icon; std::size_t place; };
    // The rows follow the display order, with silver last although it stands first in the annex.
    // Amounts of 0 are listed too.
    for (const Line& line : {Line{6305, "food.png", FOOD}, Line{6303, "wood.png", WOOD}, Line{6302, "rock.png", ROCK},
                             Line{6304, "mine.png", MINE}, Line{7603, "silver.png", SILVER}})
        page.row({{getStrByID(line.name), line.icon}, vq::num(page.annex, line.place)});
}
