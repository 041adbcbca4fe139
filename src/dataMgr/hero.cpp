/*
 * Holds the hero as the server last listed him and adds up what he gives to an attribute. Login
 * and hearts both go through read, which replaces the basic data and talents and decides whether
 * he counts; between lists, heartbeat runs his timers down. Sums and free points are worked out
 * anew at every call from those fields, the player's level, the worn equipment and the game's
 * tables, so nothing has to be refreshed when one of them changes.
 */
#include "dataMgr/hero.h"

#include "dataMgr/equipBag.h"
#include "game.h"
#include "player.h"
#include "playerData/equipBonuses.h"
#include "vq/msgCenter.h"
#include "vq/tables/heroRows.h"

namespace {

// A level past the end gives 0, not the last value: with {5, 10}, level 2 gives 10 and level 3
// gives 0.
std::int64_t valueAt(const IntList& values, int level)         // levels count from 1
{
    return level >= 1 && level <= static_cast<int>(values.size()) ? values[static_cast<std::size_t>(level - 1)] : 0;
}

std::int64_t skillAddn(const std::map<std::int64_t, int>& skills, std::int64_t attribute)
{
    std::int64_t total = 0;
    for (const auto& [sid, level] : skills) {
        const SkillRow* row = level > 0 ? game.data.skill.bySid(sid) : nullptr;
        if (!row) continue;
        // Both slots are checked, since one talent may raise the same attribute twice.
        if (row->type1 == attribute) total += valueAt(row->value1, level);
        if (row->type2 == attribute) total += valueAt(row->value2, level);
    }
    return total;
}

// What a hero can by birth, once the player has reached the level for it.
std::int64_t flairAddn(const HeroRow& hero, int playerLevel, std::int64_t attribute)
{
    std::int64_t total = 0;
    // The two lists are paired by position; what one has beyond the other's length is ignored.
    for (std::size_t i = 0; i < std::min(hero.flair.size(), hero.flairLv.size()); ++i) {
        if (hero.flair[i] <= 0 || playerLevel < hero.flairLv[i]) continue;
        const SpSkillRow* row = game.data.spSkill.bySid(hero.flair[i]);
        if (!row) continue;
        if (row->type1 == attribute) total += row->value1;
        if (row->type2 == attribute) total += row->value2;
        if (row->type3 == attribute) total += row->value3;
    }
    return total;
}

std::int64_t equipAddn(const Equip& equip, std::int64_t attribute)
{
    std::int64_t total = 0;
    for (const auto& bonuses : {designBonuses(equip), gemBonuses(equip)})
        for (const EquipBonus& bonus : bonuses)
            if (bonus.attribute == attribute) total += bonus.value;
    return total;
}

}  // namespace

void Hero::init()
{
    *this = {};
}

void Hero::initData(const Record& reply)
{
    read(reply);
}

void Hero::syncData(const Record& heart)
{
    if (vq::has(heart, "hero")) {
        read(heart);
        vq::sendMsg<MSG::HERO_INFO_CHANGE>();
    }
    if (vq::has(heart, "incrP")) {
        const int before = extSkillPoint;
        // Any new number is stored, but only a rise is announced.
        extSkillPoint = static_cast<int>(vq::num(heart, "incrP"));
        if (extSkillPoint > before) vq::sendMsg<MSG::SKILL_CHANGED>();
    }
}

// The server's list: sid, name, state, march, talents, id, picture, captivity, seconds to revive.
void Hero::read(const Record& record)
{
    const Record& hero = vq::at(record, "hero");
    // Without a hero the bonuses stop, while the basic data, talents and extra points stay as they
    // were.
    if (!hero.is_array() || hero.empty()) {
        valid = false;
        return;
    }
    extSkillPoint = static_cast<int>(vq::num(record, "incrP", extSkillPoint));
    const Record& caught = vq::at(hero, 7);
    baseInfo = {
        .sid = vq::num(hero, std::size_t{0}),
        .name = vq::text(hero, 1),
        .state = static_cast<int>(vq::num(hero, 2)),
        .armyID = vq::num(hero, 3),
        .id = vq::num(hero, 5),
        .img = vq::text(hero, 6),
        .caughtInfo = {.captor = vq::text(caught, 1), .captorUnion = vq::text(caught, 2), .kingdom = vq::num(caught, 4),
                       .x = static_cast<int>(vq::num(caught, 5)), .y = static_cast<int>(vq::num(caught, 6))},
        .reliveLeftTime = vq::num(hero, 8),
    };
    // The time stays empty when the list is too short to hold it. A 0 in its place would make
    // heartbeat free him at the next tick.
    if (caught.is_array() && caught.size() > 4) baseInfo.caughtInfo.leftTime = vq::num(caught, 3);

    skillList.clear();
    const std::vector<std::int64_t> skills = vq::numbers(vq::at(hero, 4));
    // Talents come flat as sid and level: {101, 3, 205, 1} gives 101 level 3 and 205 level 1. An
    // odd last value is dropped.
    for (std::size_t i = 0; i + 1 < skills.size(); i += 2) skillList[skills[i]] = static_cast<int>(skills[i + 1]);
    // A captive still gives his bonuses.
    valid = baseInfo.state != SLAIN && baseInfo.state != LOST;
}

void Hero::heartbeat(std::int64_t dt)
{
    if (baseInfo.state == CAUGHT && baseInfo.caughtInfo.leftTime) {
        std::int64_t& left = *baseInfo.caughtInfo.leftTime;
        left -= dt;
        if (left >= 0) return;                          // at 0 he is held for one more second
        left = 0;
        // valid needs no change in either branch: FREE counts just as CAUGHT did, and LOST as
        // little as SLAIN.
        baseInfo.state = FREE;
        vq::sendMsg<MSG::HERO_INFO_CHANGE>();
    } else if (baseInfo.state == SLAIN) {
        baseInfo.reliveLeftTime -= dt;
        // Unlike captivity this ends at 0 itself: with 2 seconds left and ticks of 1, he is lost
        // at the second tick.
        if (baseInfo.reliveLeftTime > 0) return;
        baseInfo.state = LOST;
        vq::sendMsg<MSG::HERO_INFO_CHANGE>();
    }
}

const HeroRow* Hero::getConstInfo() const
{
    return baseInfo.sid ? game.data.hero.bySid(baseInfo.sid) : nullptr;
}

void Hero::setSkillList(std::map<std::int64_t, int> skills)
{
    skillList = std::move(skills);
    vq::sendMsg<MSG::SKILL_CHANGED>();
}

int Hero::getSkillLv(std::int64_t skillSid) const
{
    const auto found = skillList.find(skillSid);
    return found == skillList.end() ? 0 : found->second;
}

int Hero::getSkillPoint() const
{
    int points = extSkillPoint;
    for (const HeroLvRow& row : game.data.heroLv) {
        // The row of the player's own level still counts, as the break comes after the addition.
        // The rows must therefore stand in rising order of level. With 1, 1 and 2 points up to
        // level 3, 1 extra and talents of levels 2 and 1, 5 - 3 = 2 are left.
        points += row.dit;
        if (row.level >= player.getLv()) break;
    }
    for (const auto& [sid, level] : skillList) points -= level;
    return points;
}

std::int64_t Hero::getAttrAddn(std::int64_t attrType) const
{
    // This stops the equipment's bonuses too, not just those of his talents.
    if (!valid) return 0;
    std::int64_t total = skillAddn(skillList, attrType);
    if (const HeroRow* row = getConstInfo()) total += flairAddn(*row, player.getLv(), attrType);
    for (const auto& [position, id] : player.equipBag->getWornIds())
        if (const Equip* equip = player.equipBag->getEquipById(id)) total += equipAddn(*equip, attrType);
    return total;
}
