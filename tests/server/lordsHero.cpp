/*
 * Handles the hero's equipment, talents and replacement on the records in the player's login data.
 * Each operation checks everything first, then hands a whole changed record to city.set, or
 * refuses and leaves the data as it was. Talent points are not stored: freePoints works them out
 * from the lord's level and the learned talents, so learn and forget only have to rewrite the list
 * of skills.
 */
#include "server/lordsHero.h"

#include "playerData/equipSlots.h"
#include "playerData/talents.h"

namespace standIn {
namespace {

// Positions in the hero's record; the row that recruit writes has to follow them.
enum HeroField : std::size_t { SID, NAME, STATE, MARCH, SKILLS, ID };
enum State { FREE, CAUGHT };

std::map<std::int64_t, int> learnedIn(const Record& skills)     // sid, level, sid, ...
{
    std::map<std::int64_t, int> learned;
    // Stops before a last sid without a level; if a sid comes twice, the later level counts.
    for (std::size_t i = 0; i + 1 < skills.size(); i += 2) learned[vq::num(skills, i)] = static_cast<int>(vq::num(skills, i + 1));
    return learned;
}

}  // namespace

LordsHero::LordsHero(const Surroundings& with) : city(with.city)
{
    with.answers.operations[{7, 1}] = [this](const Record& operation) { return wear(operation); };
    with.answers.operations[{9, 1}] = [this](const Record& operation) { return learn(operation); };
    with.answers.operations[{9, 2}] = [this](const Record& operation) { return forget(operation); };
    with.answers.operations[{15, 1}] = [this](const Record&) { return recruit(); };
}

void LordsHero::furnish()
{
    const Record noGems{0, 0, 0};
    city.login["equip"] = {{1001, 701, 1, {111, 0, 0}}, {3004, 702, 0, noGems}, {4003, 703, 2, noGems}, {4001, 704, 0, noGems},
                           {2003, 705, 0, noGems}};
    // One entry for each place, holding the id of the piece worn there or 0; the ids are the
    // second column of equip above.
    city.login["equipN"] = {0, 701, 702, 0, 0, 0, 0};
}

Record LordsHero::wear(const Record& operation)
{
    constexpr int tooLow = 3;
    const auto place = static_cast<std::size_t>(std::clamp<std::int64_t>(vq::num(operation, "index"), 0, lastSlot - 1));
    const std::int64_t id = vq::num(operation, "id");
    Record worn = city.login["equipN"];
    // Id 0 skips the checks and so empties the place.
    if (id > 0) {
        const Record* piece = nullptr;
        for (const Record& each : city.login["equip"])
            if (vq::num(each, 1) == id) piece = &each;
        const EquipRow* design = piece ? designs->bySid(vq::num(*piece, std::size_t{0})) : nullptr;
        // A piece can be worn only once, so putting it on again in its own place is refused too.
        const bool elsewhere = std::ranges::find(worn, Record(id)) != worn.end();
        // Places count from 0 in the operation, but from 1 for equipTypeOf.
        if (!design || elsewhere || design->type != equipTypeOf(static_cast<int>(place) + 1)) return refuse(NOT_ALLOWED);
        if (design->mustLv > city.stock("lv")) return refuse(tooLow);
    }
    worn[place] = id;
    city.set("equipN", worn);
    return accept();
}

std::int64_t LordsHero::freePoints() const
{
    std::int64_t points = city.stock("incrP");
    for (const HeroLvRow& row : *levels)
        if (row.level <= city.stock("lv")) points += row.dit;
    for (const auto& [sid, level] : learnedIn(city.login["hero"][SKILLS])) points -= level;
    return points;
}

void LordsHero::setSkills(const Record& skills)
{
    Record hero = city.login["hero"];
    hero[SKILLS] = skills;
    city.set("hero", hero);
}

Record LordsHero::learn(const Record& operation)
{
    const SkillRow* talent = talents->bySid(vq::num(operation, "sid"));
    auto learned = learnedIn(city.login["hero"][SKILLS]);
    if (!talent || !talentOpen(*talent, learned) || vq::num(operation, "num") != 1 || freePoints() < 1) return refuse(NOT_ALLOWED);
    // A new talent starts at 0 and becomes 1. Only the local map has changed so far, so a refusal
    // here costs nothing.
    if (++learned[talent->sid] > talent->maxLv) return refuse(NOT_ALLOWED);
    Record skills = Record::array();
    // insert appends two separate values, keeping the list flat, where push_back would nest a
    // pair: 101, 2 and a new 105 become 101, 2, 105, 1.
    for (const auto& [sid, level] : learned) skills.insert(skills.end(), {sid, level});
    setSkills(skills);
    return accept();
}

Record LordsHero::forget(const Record& operation)
{
    constexpr int scroll = 20201;
    const std::int64_t gold = vq::num(operation, "gold");
    if (gold == 0 && city.owned(scroll) < 1) return refuse(NO_ITEM);
    // The client sends the price it showed, and it must equal the scroll's; gold 0 means using up
    // a scroll instead.
    if (gold != 0 && gold != items->bySid(scroll)->sale) return refuse(NOT_ALLOWED);
    if (gold == 0) city.changeItem(scroll, -1);
    else if (!city.payGold(gold)) return refuse(NO_DIAMONDS);
    setSkills(Record::array());
    return accept();
}

Record LordsHero::recruit()
{
    constexpr int alreadyDone = 6;
    const auto state = vq::num(city.login["hero"], STATE);
    if (state == FREE || state == CAUGHT) return refuse(alreadyDone);
    // The id goes up by one, so the new hero can be told from the one before.
    city.set("hero", {1004, "Sigrid", FREE, 0, Record::array(), vq::num(city.login["hero"], ID) + 1, "1004", Record::array(), 0});
    return accept();
}

}  // namespace standIn
