/*
 * Builds the mails that fill the player's boxes: letters in the words of sampleTexts.h, and
 * reports that name the client's own texts by number. Small builders (worded, system, letterFrom)
 * set the common fields, and each report adds its values as an annex, a plain list that is read by
 * position. sampleMails puts them together with battles that are really fought through fight and
 * report. The order of values in an annex must therefore stay as it is, and an unknown value is
 * filled with an empty one instead of being left out.
 */
#include "server/samplePost.h"

#include "server/offers.h"
#include "server/sampleTexts.h"

namespace standIn {

namespace {

using Mail = Post::Mail;
constexpr std::int64_t infantry = 201, archers = 205, cavalry = 209, spikes = 10001, hour = 3600, thousand = 1000;
constexpr std::int64_t sapphire = 111, oak = 10003, food = 22004;

Record place(const Lord& lord)
{
    return {lord.kingdom, lord.x, lord.y};
}

// In the player's language, by the numbers of its texts.
Mail worded(int type, int title, int text, Record annex)
{
    const Record noValues = Record::array();
    return {.type = type, .title = {title, noValues}, .content = {text, noValues}, .annex = std::move(annex), .isTemplate = true};
}

// Unlike worded, this carries its own title and text in every language, so isTemplate is not set.
// The annex may stay empty for mails that are nothing but words.
Mail system(int type, const Letter& letter, Record annex = Record::array())
{
    return {.type = type, .title = letter.title, .content = letter.text, .annex = std::move(annex)};
}

}  // namespace

Mail bossFight(const BossFight& fight)
{
    const auto& [sid, full, before, after, kingdom, x, y] = fight;
    // The range of the sid decides the kind of boss: 1001 is an ordinary one, 20001 an elite one,
    // 30101 a festival one. It counts as killed when no life is left after the attack.
    const bool elite = sid >= 20000 && sid < 30000, festival = sid >= 30000, killed = after == 0;
    // The prize for the attack itself: an ordinary boss with 20000 full life gives {2, 200},
    // reckoned from its full life and not from the damage done. The other two kinds have fixed
    // pairs.
    const Record prize = elite ? Record{0, 0} : festival ? Record{-1, 0} : Record{2, bossFood(full)};
    const std::int64_t killPrize = !killed ? 0 : elite ? oak : food;
    // For {1001, 20000, 20000, 12200} this takes text 129512, no prize for a kill, and 7800 as the
    // life lost. With 0 left it takes text 129511 and food as the prize for the kill.
    return worded(9, 11704, killed ? 129511 : 129512,
                  {festival ? food : 0, killPrize, killed || elite ? 1001 : 0, prize, sid, full, after, before - after, kingdom, x, y, frostWolfName});
}

// What the scouts see grows with the level of the watchtower.
Mail scouted(World& world, const Host& target, std::int64_t level)
{
    const Lord& lord = target.lord;
    const auto& [silver, food, wood, rock, mine] = target.goods;
    std::int64_t troops = 0;
    Record soldiers = Record::array();
    for (const auto& [kind, count, ally] : target.squads) {
        troops += count;
        // Kind and count follow each other in one flat list, not in pairs of their own.
        soldiers.insert(soldiers.end(), {kind, count});
    }
    // Traps are listed among the soldiers but do not count in troops.
    if (target.traps > 0) soldiers.insert(soldiers.end(), {spikes, target.traps});
    constexpr std::int64_t sentByAlly = 200;
    // Each ally is taken to have sent 200 soldiers, half archers and half cavalry: two allies make
    // 400, shown as 200 and 200.
    const std::int64_t support = sentByAlly * std::ssize(target.allies);
    // Below level 5, or without a hero, an empty name and 0 stand in, because hero[0] and hero[1]
    // are read in any case.
    const Record hero = level >= 5 && !target.hero.empty() ? target.hero : Record{"", 0};
    // At level 1 the number of troops is a text, rounded to the nearest hundred: 149 becomes
    // "about 100" and 150 "about 200". Silver is then an empty text. From level 2 both are exact
    // numbers.
    return worded(5, 129507, 129508,
                  {0, level, lord.name, world.tag(lord), level >= 2 ? Record(troops) : about.with(std::to_string((troops + 50) / 100 * 100)),
                   {food, wood, rock, mine}, level >= 2 ? Record(silver) : Record(""), soldiers, hero[0], hero[1],
                   target.allies.size(), support, {archers, support / 2, cavalry, support / 2}, target.allies,
                   {1018, lord.level, 1019, 9, 1017, 7, 1020, 3}, {41, 15, 42, 10, 101, 5}, 0, {lord.kingdom, target.x, target.y}});
}

Mail foundNothing() { return worded(5, 129507, 8018, Record::array()); }

Mail gathered(std::int64_t resource, std::int64_t amount, std::int64_t kingdom, int x, int y)
{
    // An even amount brings a sapphire as well, an odd one nothing: of the samples below, 15000
    // has one and 15001 has none.
    const std::int64_t found = amount % 2 == 0 ? sapphire : 0;
    return worded(3, 129509, 129510, {resource, amount, found, kingdom, x, y});
}

Mail firstAlliance(std::int64_t diamonds) { return worded(25, 11306, 5117, {Record::array({diamonds}), Record::array()}); }

Mail letterFrom(World& world, const std::string& name, const Letter& letter)
{
    const Lord& lord = world.lord(name);
    // The annex holds the sender's head and alliance tag; his id and name have fields of their
    // own.
    return {.type = 2, .title = letter.title, .content = letter.text, .annex = {lord.head, world.tag(lord)}, .sendId = lord.id, .sendName = lord.name};
}

std::vector<Mail> neighboursLetters(World& world)
{
    return {
        letterFrom(world, "Mara", trade),
        letterFrom(world, "Osric", neighbours),
        letterFrom(world, "Gorm", threat),
        letterFrom(world, "Corin", advice),
    };
}

std::vector<std::pair<Post::Box, Mail>> sampleMails(World& world, std::int64_t now)
{
    const Lord &me = world.player(), &gorm = world.lord("Gorm"), &mara = world.lord("Mara"), &petra = world.lord("Petra");
    const Record hero = {"Astrid", 12, 340};
    // These two are in milliseconds, so now has to be in seconds: the event began 50 hours ago and
    // ended 2 hours ago. The alarm further down takes its time in seconds.
    const std::int64_t began = (now - 50 * hour) * thousand, ended = (now - 2 * hour) * thousand;
    const Host myCity{.lord = me, .squads = {{infantry, 200}}, .traps = 80, .hero = {me.name, 4, 90}, .goods = {800, 2000, 1500, 400, 200}};
    // Both garrisons are changed for their reports: helped gets two allies, led gets a hero for
    // the scouts to see.
    Host helped = garrisonOf(petra), led = garrisonOf(gorm);
    helped.allies = {"Rowena", "Garrick"};
    led.hero = hero;
    Mail oldBattle = report(world, fight({mara, {{infantry, 90}}}, {me, {{infantry, 300}, {archers, 200}}, 50}));
    // A battle report without a film. It has to go before the list is built, as the list takes a
    // copy of the mail.
    oldBattle.film = nullptr;
    const Record reward = {22001, 2, sapphire, 1, oak, 4};
    // The variants are chosen to reach the different branches above. Scouts of level 1 bring an
    // estimate, those of level 4 exact numbers and allies but no hero, those of level 11 the hero
    // too. The bosses cover all three kinds, and the ordinary one both alive and killed.
    std::vector<std::pair<Post::Box, Mail>> all{
        {Post::LETTERS, {.title = {9015, Record::array()}, .content = {129506, {"num", 12, "lid.res", 6305}}, .isTemplate = true}},
        {Post::LETTERS, system(0, news)},
        {Post::LETTERS, letterFrom(world, "Petra", fortress)},
        {Post::LETTERS, letterFrom(world, "Tess", invitation)},
        {Post::LETTERS, system(25, repairs, {{0, 5000, 0, 0, 0, 700}, reward})},
        {Post::REPORTS, system(1, quietDay)},
        {Post::REPORTS, gathered(3, 15001, 1, 96, 412)},
        {Post::REPORTS, gathered(2, 15000, 7, 120, 300)},
        {Post::REPORTS, oldBattle},
        {Post::REPORTS, report(world, fight({gorm, {{infantry, 300}, {archers, 150}}, 0, hero}, myCity))},
        {Post::REPORTS, report(world, fight({me, {{infantry, 400}, {cavalry, 90}}}, garrisonOf(petra)))},
        {Post::REPORTS, report(world, fight({me, {{infantry, 40}}}, {petra}))},
        {Post::REPORTS, foundNothing()},
        {Post::REPORTS, scouted(world, garrisonOf(mara), 1)},
        {Post::REPORTS, scouted(world, helped, 4)},
        {Post::REPORTS, scouted(world, led, 11)},
        {Post::REPORTS, worded(5, 129507, 129508, {1, 10, gorm.name, world.tag(gorm), 900, {infantry, 900}, "Yrsa", 9, {41, 15}, 0, {1, 138, 402}})},
        {Post::REPORTS, system(7, occupation, {me.name, 1, 100, 400, 108, 396, 1, {0, 250, 0, 10}})},
        {Post::REPORTS, system(28, retreat, {"Rowena", 120, 0, 0, 5})},
        {Post::REPORTS, system(8, smithy, {{3002, 77, 3}})},
        {Post::REPORTS, system(8, smithy, {{1001, 78, 0}})},
        {Post::REPORTS, bossFight({1001, 20000, 20000, 12200, 1, 130, 402})},
        {Post::REPORTS, bossFight({1001, 20000, 1800, 0, 1, 130, 402})},
        {Post::REPORTS, bossFight({20001, 500000, 30000, 0, 1, 130, 402})},
        {Post::REPORTS, bossFight({30101, 80000, 28800, 5600, 1, 130, 402})},
        {Post::REPORTS, system(10, spies, {{world.tag(gorm), gorm.name}, place(gorm)})},
        {Post::REPORTS, system(10, spies, {Record::array(), Record::array()})},
        {Post::REPORTS, system(11, alarm, {3, "", "", "", 0, "", Record::array(), Record::array(), "", 0, Record::array(), Record::array()})},
        {Post::REPORTS, system(11, alarm, {20, "1", gorm.name, world.leagueName(gorm), now - hour, 550, {1, 2, 209}, {320, 150}, "Astrid", 12, {41, 15, 42, 10}, place(me)})},
        {Post::REPORTS, system(12, shipment, {100, 200, 300, 400, 500})},
        {Post::REPORTS, system(19, targetReached, {began, ended, 3200, reward})},
        {Post::REPORTS, system(20, winner, {began, ended, 0, 300, {22001, 22004}})},
        {Post::REPORTS, system(21, crowned)},
        {Post::REPORTS, system(22, dethroned)},
        {Post::REPORTS, system(23, titleWon, {3005})},
        {Post::REPORTS, system(24, titleLost, {3101})},
        {Post::ALLIANCE, system(26, gift, {began, ended, 3200, 2001})},
        {Post::ALLIANCE, system(27, gift, {began, ended, 0, 3001})},
    };
    // The call to war makes sense only for a member of an alliance, so a player without one gets a
    // shorter list. It comes last and is thus the newest mail.
    if (me.league != 0) {
        Mail call = letterFrom(world, "Rowena", war);
        all.emplace_back(Post::ALLIANCE, std::move(call));
    }
    return all;
}

}  // namespace standIn
