/*
 * Lays out what the player's scouts found, and the warnings about foreign scouts and armies. The
 * annex is a list read by position, and its layout depends on whether a city or an army in the
 * field was met. The level in it decides which sections appear and whether a gap reads as unknown
 * or as nothing there. scoutReport() works out kind and level and passes the annex on to the
 * helpers, which append their sections in the order of the calls.
 */
#include "game.h"
#include "playerData/lordName.h"
#include "playerData/placeText.h"
#include "ui/mail/mailViews.h"
#include "vq/common.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/tables/armyRows.h"
#include "vq/tables/cityRows.h"
#include "vq/tables/heroRows.h"
#include "vq/text.h"

using vq::lang::getStrByID;

namespace {

// The string shown for a fact that the report does not hold, also used when an id has no row in
// the game tables.
constexpr int unknown = 7956;

bool isEmpty(const Record& value)
{
    // Null, an empty text and an empty list all count as missing. The number 0 does not, so a real
    // zero is still shown.
    return value.is_null() || (value.is_string() && vq::text(value).empty()) || (value.is_array() && value.empty());
}

std::string textOr(const Record& value, int otherwise)
{
    return isEmpty(value) ? getStrByID(otherwise) : vq::text(value);
}

std::string captioned(const std::string& caption, const std::string& value)
{
    return vq::format(getStrByID(8011), caption) + value;
}

// Up to 5 a type of soldiers, or traps; above that one kind. All kinds of traps count as one.
std::string soldierName(std::int64_t id)
{
    // An id of 10203 is above 10000, becomes 5 and is named from the table of types, as 1 to 4
    // are. An id of 12 is named from the table of single kinds. The traps must be folded first, or
    // they would be looked up among the soldiers.
    constexpr std::int64_t traps = 5, trapKinds = 10000;
    if (id > trapKinds) id = traps;
    if (id <= traps) {
        const ArmyTypeRow* type = game.data.armyType.bySid(id);
        return type ? type->name : getStrByID(unknown);
    }
    const ArmyRow* soldier = game.data.army.bySid(id);
    return soldier ? soldier->name : getStrByID(unknown);
}

std::string attributeName(std::int64_t sid)
{
    const AttrRow* attribute = game.data.attr.bySid(sid);
    return attribute ? attribute->desc : getStrByID(unknown);
}

// --- the report of the player's own scouts

// The same facts stand in other places when the scouts met an army in the field instead of a city.
struct Places { std::size_t soldiers, hero, heroLevel, bonuses, heroState, position; };
// The hero's name, for example, is entry 8 for a city and entry 6 for an army in the field.
constexpr Places cityPlaces{7, 8, 9, 15, 16, 17}, fieldPlaces{5, 6, 7, 8, 9, 10};
// The entries from RESOURCES on hold for a city only. In a field report 5 is the soldiers, 6 the
// hero and 10 the position, so isCity has to be checked before they are read.
enum Place : std::size_t { KIND, LEVEL, NAME, TAG, TROOPS, RESOURCES, SILVER, ALLIES = 10, ALLIED_TROOPS, ALLIED_SOLDIERS, ALLIED_NAMES, BUILDINGS };

void soldiers(MailPage& page, const Record& pairs, std::size_t most, bool counted = true)
{
    std::vector<std::string> texts;
    // Takes pairs of kind and count and stops after the given number of kinds. With counted off,
    // the kinds are named but their counts read as unknown.
    for (std::size_t i = 0; i + 1 < pairs.size() && texts.size() < most; i += 2)
        texts.push_back(captioned(soldierName(vq::num(pairs, i)), counted ? vq::text(pairs, i + 1) : getStrByID(unknown)));
    page.halves(texts);
}

std::string heroText(const Record& annex, const Places& places, std::int64_t level)
{
    constexpr int longest = 12, away = 1;
    constexpr std::int64_t seesHero = 5;
    const std::string name = vq::text(annex, places.hero);
    // An empty name means two things: below level 5 the scouts could not have seen a hero, so it
    // is unknown; from 5 on, string 8019 says so instead.
    if (name.empty()) return getStrByID(level < seesHero ? unknown : 8019);
    const std::int64_t heroLevel = vq::num(annex, places.heroLevel);
    // The name is shortened to 12, a level of 0 is left out, and state 1 adds a note at the end.
    return vq::common::omitString(name, longest) + (heroLevel != 0 ? " " + vq::format(getStrByID(2017), heroLevel) : "") +
           (vq::num(annex, places.heroState) == away ? getStrByID(8020) : "");
}

void reinforcements(MailPage& page, const Record& annex, std::int64_t level)
{
    // Level 3 opens the section, 4 adds the kinds of soldiers and 6 their counts. At level 5,
    // then, the kinds appear with unknown counts.
    constexpr std::int64_t seesAllies = 3, seesKinds = 4, seesCounts = 6;
    constexpr int widest = 22;
    constexpr std::size_t mostKinds = 4;
    page.section(getStrByID(8003));
    const bool isCity = vq::num(annex, KIND) == 0;
    if (isCity && level < seesAllies) return page.text(getStrByID(8013));
    // The test for a city must come first, because entry 10 of a field report is the position and
    // not a number of allies.
    if (!isCity || vq::num(annex, ALLIES) <= 0) return page.text(getStrByID(8015));

    std::string names;
    for (const Record& name : vq::at(annex, ALLIED_NAMES)) names += (names.empty() ? "" : getStrByID(8021)) + vq::text(name);
    // The cut is made on the joined list, so it can fall within a name; the string added after it
    // marks the omission.
    if (vq::common::utf8_strLen(names) > widest) names = vq::common::utf8_strSub(names, widest) + getStrByID(8022);
    page.field(getStrByID(8012), vq::num(annex, ALLIES));
    page.field(getStrByID(129504), names.empty() ? getStrByID(unknown) : names);
    page.field(getStrByID(5250), textOr(vq::at(annex, ALLIED_TROOPS), unknown));
    if (level >= seesKinds) soldiers(page, vq::at(annex, ALLIED_SOLDIERS), mostKinds, level >= seesCounts);
}

void resources(MailPage& page, const Record& annex)
{
    // The order within the stocks, which differs from the order of the rows. Silver is a separate
    // entry of the annex and has its own text when it is missing.
    enum Stock : std::size_t { FOOD, WOOD, ROCK, MINE };
    const Record& stocks = vq::at(annex, RESOURCES);
    page.section(getStrByID(8005));
    page.field(getStrByID(5265), {vq::text(stocks, ROCK), "rock.png"});
    page.field(getStrByID(5264), {vq::text(stocks, WOOD), "wood.png"});
    page.field(getStrByID(5266), {vq::text(stocks, MINE), "mine.png"});
    page.field(getStrByID(5262), {vq::text(stocks, FOOD), "food.png"});
    page.field(getStrByID(5263), {textOr(vq::at(annex, SILVER), 8013), "silver.png"});
}

void buildings(MailPage& page, const Record& pairs)
{
    page.section(getStrByID(8007));
    // Pairs of building and level. A building without a row in the table keeps its line, under the
    // unknown name.
    for (std::size_t i = 0; i + 1 < pairs.size(); i += 2) {
        const BuildingRow* building = game.data.building.bySid(vq::num(pairs, i));
        page.field(building ? building->name : getStrByID(unknown), vq::format(getStrByID(2017), vq::num(pairs, i + 1)));
    }
}

}  // namespace

void scoutReport(MailPage& page)
{
    // The levels at which this view adds a section: at 9 the buildings of a city appear, but the
    // bonuses wait until 10. Hero and allies have limits of their own in their helpers.
    constexpr std::int64_t seesSoldiers = 2, seesBuildings = 9, seesBonuses = 10;
    constexpr std::size_t mostKinds = 5;
    const Record& annex = page.annex;
    page.title(getStrByID(8001));
    // Must come before any entry is read: an empty annex has neither kind nor level, and the
    // report is then one line of text.
    if (isEmpty(annex)) return page.text(getStrByID(8018));
    const bool isCity = vq::num(annex, KIND) == 0;
    // From here on, entries that move between the two layouts are read through places, the fixed
    // ones through the enum.
    const Places& places = isCity ? cityPlaces : fieldPlaces;
    const std::int64_t level = vq::num(annex, LEVEL);
    page.place(lordName(vq::text(annex, TAG), vq::text(annex, NAME)), vq::at(annex, places.position), kingdomMap::AT_ONCE);

    page.section(getStrByID(8002));
    page.text(captioned(getStrByID(8031), heroText(annex, places, level)));
    page.field(getStrByID(5250), textOr(vq::at(annex, TROOPS), unknown));
    if (level >= seesSoldiers) soldiers(page, vq::at(annex, places.soldiers), mostKinds);
    reinforcements(page, annex, level);

    if (level >= seesBonuses) {
        const Record& bonuses = vq::at(annex, places.bonuses);
        std::vector<std::string> texts;
        for (std::size_t i = 0; i + 1 < bonuses.size(); i += 2)
            texts.push_back(captioned(attributeName(vq::num(bonuses, i)), vq::format(getStrByID(8016), vq::text(bonuses, i + 1)) + "%"));
        page.section(getStrByID(8004));
        // At this level an empty list is a finding and gets its own text; halves() then adds no
        // rows. Below it the whole section is missing.
        if (texts.empty()) page.text(getStrByID(8017));
        page.halves(texts);
    }
    // The stocks of a city are shown at any level.
    if (isCity) resources(page, annex);
    if (isCity && level >= seesBuildings) buildings(page, vq::at(annex, BUILDINGS));
}

// --- foreign scouts and armies

void scoutedNotice(MailPage& page)
{
    // Scout and position can be missing independently of each other, so each is tested by itself.
    // Only a known position becomes a link to the map.
    const Record &scout = vq::at(page.annex, 0), &position = vq::at(page.annex, 1);
    const bool known = !isEmpty(scout);
    page.title(getStrByID(7951));
    page.text(getStrByID(7952));
    page.field(getStrByID(7962), known ? vq::text(scout, 0) : getStrByID(unknown));
    page.field(getStrByID(7953), known ? vq::text(scout, 1) : getStrByID(unknown));
    if (isEmpty(position)) page.field(getStrByID(7954), getStrByID(unknown));
    else page.place(getStrByID(7954), position, kingdomMap::THROUGH_CLOUDS);
}

void warAlarm(MailPage& page)
{
    // This layout has nothing in common with the scout report: LEVEL is 0 here and KIND is 1, the
    // reverse of the enum above.
    enum Place : std::size_t { LEVEL, KIND, NAME, UNION, TIME, TROOPS, SOLDIERS, COUNTS, HERO, HERO_LEVEL, BONUSES, POSITION };
    constexpr int none = 7958, longestHero = 4;
    constexpr std::int64_t seesBonuses = 19;
    const Record& annex = page.annex;
    const std::string hidden = getStrByID(unknown), kind = vq::text(annex, KIND);
    page.title(getStrByID(7971));
    if (isEmpty(vq::at(annex, POSITION))) page.text(getStrByID(7972));
    else page.place(getStrByID(7972), vq::at(annex, POSITION), kingdomMap::THROUGH_CLOUDS);

    page.section(getStrByID(7973));
    const std::int64_t time = vq::num(annex, TIME);
    page.field(getStrByID(7974), textOr(vq::at(annex, NAME), unknown));
    // The kind is compared as text, so that a missing one stays apart from the others: empty is
    // unknown, "1" gives string 7959, anything else 7960.
    page.field(getStrByID(7975), kind.empty() ? hidden : getStrByID(kind == "1" ? 7959 : 7960));
    page.field(getStrByID(7976), time == 0 ? hidden : vq::datetime::strDate(time));
    // An empty union reads as none, whereas an empty name above reads as unknown.
    page.field(getStrByID(7961), textOr(vq::at(annex, UNION), none));

    page.section(getStrByID(7977));
    const std::int64_t heroLevel = vq::num(annex, HERO_LEVEL);
    const std::string hero = vq::text(annex, HERO);
    // The name is shortened to 4, and a level of 0 or less is shown as unknown.
    page.text(getStrByID(7619) + (hero.empty() ? hidden : vq::common::omitString(hero, longestHero)) + " Lv." +
              (heroLevel > 0 ? std::to_string(heroLevel) : hidden));
    page.field(getStrByID(5250), textOr(vq::at(annex, TROOPS), unknown));
    const std::vector<std::int64_t> soldiers = vq::numbers(vq::at(annex, SOLDIERS));
    // SOLDIERS and COUNTS are parallel lists, unlike the pairs of a scout report. An empty count
    // leaves the kind listed with an unknown number.
    for (std::size_t i = 0; i < soldiers.size(); ++i)
        page.field(captioned(soldierName(soldiers[i]), ""), textOr(vq::at(vq::at(annex, COUNTS), i), unknown));

    page.section(getStrByID(7978));
    const Record& bonuses = vq::at(annex, BONUSES);
    for (std::size_t i = 0; i + 1 < bonuses.size(); i += 2)
        page.field(attributeName(vq::num(bonuses, i)), "+" + vq::text(bonuses, i + 1) + "%");
    // Fewer than two entries means that the loop wrote no row. From level 19 on, that is reported
    // as none; at level 12, say, it is only unknown.
    if (bonuses.size() < 2) page.text(getStrByID(vq::num(annex, LEVEL) >= seesBonuses ? none : unknown));
}
