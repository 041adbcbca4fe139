/*
 * Adds up everything that improves one attribute of the city, and shortens working times by it.
 * Each call makes a fresh sum and passes it through privileges, research, title, passing bonuses,
 * buildings, hero and equipment, so a change in the city's record counts from the next call on.
 * The sum itself picks out the attribute that was asked for, which lets the sources offer all they
 * have.
 */
#include "server/bonuses.h"

#include "dataMgr/hero.h"
#include "obj/buildingKind.h"
#include "playerData/additions.h"

#include <algorithm>

namespace standIn {

struct Bonuses::Sum {
    std::int64_t attribute, total = 0;

    void add(std::int64_t type, std::int64_t value) { total += type == attribute ? value : 0; }
    void add(std::int64_t type, const IntList& byLevel, std::int64_t level)     // levels count from 1
    {
        // Level 3 takes the third value; level 0 or one past the end of the list adds nothing.
        if (level >= 1 && level <= std::ssize(byLevel)) add(type, byLevel[static_cast<std::size_t>(level - 1)]);
    }
    void add(const IntList& types, const IntList& values)
    {
        // Stops at the shorter list, so a type without a value is passed over.
        for (std::size_t i = 0; i < std::min(types.size(), values.size()); ++i) add(types[i], values[i]);
    }
};

std::int64_t Bonuses::of(std::int64_t attribute) const
{
    Sum sum{attribute};
    if (const VipRow* row = privileges->atLevel(city.vipLevel()))
        for (const auto& bonus : row->bonuses()) sum.add(bonus.attribute, bonus.value);
    for (const std::int64_t sid : vq::numbers(vq::at(city.login, "ability"))) {
        const ResearchRow* row = research->bySid(sid);
        if (row) sum.add({row->type1, row->type2}, {row->value1, row->value2});
    }
    const std::int64_t sid = city.stock("title");
    if (const KingTitleRow* title = sid ? titles->bySid(sid) : nullptr) sum.add(title->attrs, title->value);
    // A bonus no longer counts in the very second it ends.
    for (const auto& bonus : city.bonuses)
        if (bonus.end > city.now()) sum.add(bonus.attribute, bonus.value);
    addBuildings(sum);
    addHero(sum);
    return sum.total;
}

void Bonuses::addBuildings(Sum& sum) const
{
    // The two building tables give their rates in percent, the sum is kept in parts of
    // additionUnit.
    constexpr std::int64_t percent = additionUnit / 100;
    const std::int64_t academy = city.highest(buildingKind::academy);
    // Only the highest academy counts, whereas each villa below adds its own rate.
    if (academy > 0) sum.add(RESEARCH_SPEED, academies->atLevel(academy)->speedRate * percent);
    for (const Record& building : vq::at(city.login, "build_out"))
        if (vq::num(building, 0) == buildingKind::villa) sum.add(TRAINING_SPEED, villas->atLevel(vq::num(building, 1))->trainSpeedRate * percent);
}

void Bonuses::addHero(Sum& sum) const
{
    const Record& hero = vq::at(city.login, "hero");    // sid, name, state, march, talents, ...
    // Leaving here also drops the equipment, which is added at the end of this method and so works
    // only through a hero who is there.
    if (vq::num(hero, 2) == Hero::SLAIN || vq::num(hero, 2) == Hero::LOST) return;
    const std::vector<std::int64_t> learned = vq::numbers(vq::at(hero, 4));
    // The list alternates between a talent and its level; a last entry without a partner is
    // ignored.
    for (std::size_t i = 0; i + 1 < learned.size(); i += 2) {
        const SkillRow* talent = talents->bySid(learned[i]);
        if (!talent) continue;
        sum.add(talent->type1, talent->value1, learned[i + 1]);
        sum.add(talent->type2, talent->value2, learned[i + 1]);
    }
    if (const HeroRow* row = heroes->bySid(vq::num(hero, 0)))
        for (std::size_t i = 0; i < std::min(row->flair.size(), row->flairLv.size()); ++i) {
            // A flair needs the lord's level, not one of the hero's.
            const bool can = row->flair[i] > 0 && city.stock("lv") >= row->flairLv[i];
            if (const SpSkillRow* flair = can ? flairs->bySid(row->flair[i]) : nullptr) sum.add({flair->type1, flair->type2, flair->type3}, {flair->value1, flair->value2, flair->value3});
        }
    addEquipment(sum);
}

void Bonuses::addEquipment(Sum& sum) const
{
    const std::vector<std::int64_t> worn = vq::numbers(vq::at(city.login, "equipN"));
    for (const Record& piece : vq::at(city.login, "equip")) {   // design, id, quality, gems
        // The list holds pieces that aren't worn too; they are told apart by id, not by design.
        if (std::ranges::count(worn, vq::num(piece, 1)) == 0) continue;
        if (const EquipRow* design = designs->bySid(vq::num(piece, 0))) {
            // Quality counts from 0 in the record, but the value lists are read from level 1.
            const std::int64_t quality = vq::num(piece, 2) + 1;
            sum.add(design->type1, design->value1, quality);
            sum.add(design->type2, design->value2, quality);
            sum.add(design->type3, design->value3, quality);
            sum.add(design->type4, design->value4, quality);
        }
        // Gems count even if the table doesn't know the piece's design.
        for (const std::int64_t sid : vq::numbers(vq::at(piece, 3)))
            if (const GemRow* gem = sid > 0 ? gems->bySid(sid) : nullptr) sum.add(gem->key, gem->value);
    }
}

std::int64_t Bonuses::timeOf(Attribute work, std::int64_t seconds) const
{
    const VipRow* vip = city.vipLeft() > 0 ? privileges->atLevel(city.vipLevel()) : nullptr;
    const bool shortened = vip && (work == BUILD_SPEED || work == RESEARCH_SPEED);
    // A negative bonus is taken as none, so it can't lengthen the work. The VIP's seconds come off
    // after the hastening: 500 left with an award of 600 gives 0.
    return std::max<std::int64_t>(hastened(seconds, std::max<std::int64_t>(of(work), 0)) - (shortened ? vip->award1 : 0), 0);
}

}  // namespace standIn
