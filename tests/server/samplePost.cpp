#include "server/samplePost.h"

#include <algorithm>
#include <numeric>

namespace standIn {

namespace {

using Mail = Post::Mail;
constexpr std::int64_t infantry = 201, archers = 205, cavalry = 209, spikes = 10001, hour = 3600, thousand = 1000;
constexpr std::int64_t sapphire = 111, oak = 10003, food = 22004;

Record place(const Lord& lord)
{
    return {lord.kingdom, lord.x, lord.y};
}

Mail system(int type, const char* title, const char* text, Record annex = Record::array())
{
    return {.type = type, .title = title, .content = text, .annex = std::move(annex)};
}

// --- a battle: squad meets squad, and the larger one goes on with what it has left

struct Fighters {
    std::vector<Squad> squads;                      // the traps first, as kind 0
    std::vector<std::int64_t> left;
    std::size_t current = 0;

    explicit Fighters(const Host& host)
    {
        if (host.traps > 0) squads.push_back({0, host.traps});
        squads.insert(squads.end(), host.squads.begin(), host.squads.end());
        for (const Squad& squad : squads) left.push_back(squad.count);
    }
    bool beaten() const { return current >= squads.size(); }
    std::int64_t& now() { return left[current]; }
};

struct Outcome {
    Record pairs = Record::array(), lost = Record::array(), left = Record::array(), types = {0, 0, 0, 0, 0, 0, 0, 0};
    std::int64_t troops = 0, dead = 0, trapsLost = 0;

    explicit Outcome(const Fighters& side)
    {
        for (std::size_t i = 0; i < side.squads.size(); ++i) {
            const auto [kind, count] = side.squads[i];
            const std::int64_t gone = count - side.left[i];
            if (kind == 0) {
                trapsLost = gone;
                continue;
            }
            pairs.insert(pairs.end(), {kind, count});
            lost.push_back(gone);
            left.push_back(side.left[i]);
            const auto type = static_cast<std::size_t>((kind - infantry) / 4);
            types[type] = vq::num(types, type) + gone;
            types[type + 4] = vq::num(types, type + 4) + side.left[i];
            troops += count;
            dead += gone;
        }
    }
};

Record sideRecord(World& world, const Host& host, const Outcome& outcome)
{
    const Lord& lord = host.lord;
    const Record traps = outcome.trapsLost > 0 ? Record{spikes, outcome.trapsLost} : Record::array();
    return {lord.name, lord.head, world.tag(lord), lord.id, lord.kingdom, lord.x, lord.y, 3 * outcome.dead + outcome.trapsLost, outcome.types,
            traps, {outcome.troops, outcome.dead / 4, host.traps}, host.hero, Record::array()};
}

}  // namespace

Mail battle(World& world, const Host& attacker, const Host& defender)
{
    Fighters attacks(attacker), defends(defender);
    Record bouts = Record::array();
    while (!attacks.beaten() && !defends.beaten()) {
        const std::int64_t blow = std::min(attacks.now(), defends.now());
        const bool attackerStands = attacks.now() > blow, defenderStands = defends.now() > blow;
        attacks.now() -= attackerStands ? blow * 3 / 4 : blow;
        defends.now() -= defenderStands ? blow * 3 / 4 : blow;
        bouts.push_back({attacks.now(), defends.now()});
        if (attacks.now() == 0) ++attacks.current;
        if (defends.now() == 0) ++defends.current;
    }
    const Outcome attacked(attacks), defended(defends);
    const bool won = !attacks.beaten();
    const std::int64_t loot = won ? attacked.troops : 0;
    const Record film = {{attacker.lord.id, attacker.lord.power, attacked.pairs}, {defender.lord.id, defender.lord.power, defender.traps, defended.pairs},
                         bouts, {3 * attacked.dead, attacked.lost, attacked.left},
                         {3 * defended.dead, defended.trapsLost, defended.lost, defended.left}};
    return {.type = 4, .title = attacker.lord.name + " against " + defender.lord.name, .content = "",
            .annex = {won ? 0 : 1, 4 * loot, 9 * loot, 7 * loot, 2 * loot, loot, sideRecord(world, attacker, attacked), sideRecord(world, defender, defended)},
            .film = film};
}

Mail bossFight(const BossFight& fight)
{
    const auto& [sid, full, before, after, kingdom, x, y] = fight;
    const bool elite = sid >= 20000 && sid < 30000, festival = sid >= 30000, killed = after == 0;
    const Record prize = elite ? Record{0, 0} : festival ? Record{-1, 0} : Record{2, full / 100};
    const std::int64_t killPrize = !killed ? 0 : elite ? oak : food;
    return system(9, "Boss attack", killed ? "The enemy lies in the dust." : "The enemy is wounded.",
                  {festival ? food : 0, killPrize, killed || elite ? 1001 : 0, prize, sid, full, after, before - after, kingdom, x, y, "Pumpkin king"});
}

// What the scouts see grows with the level of the watchtower.
Mail scouted(World& world, const Lord& target, std::int64_t level)
{
    const std::int64_t troops = 40 * target.level;
    const Record allies = level >= 3 ? Record{"Rowena", "Sixteenletterman", "Garrick"} : Record::array();
    return system(5, "Scout report", "Your scouts have come back.",
                  {0, level, target.name, world.tag(target), level >= 2 ? Record(troops + 60) : Record("about " + std::to_string(troops / 100 * 100)),
                   {120000 * target.level, 90000 * target.level, 30000 * target.level, 9000 * target.level}, level >= 2 ? Record(45000 * target.level) : Record(""),
                   {infantry, troops, archers, troops / 2, spikes, 60}, level >= 5 ? "Astridanderssondottir" : "", level >= 5 ? 12 : 0, allies.size(), 1200,
                   {archers, 600, cavalry, 600}, allies, {1018, target.level, 1019, 9, 1017, 7, 1020, 3}, {41, 15, 42, 10, 101, 5}, level % 2, place(target)});
}

Mail gathered(std::int64_t resource, std::int64_t amount, std::int64_t kingdom, int x, int y)
{
    const std::int64_t found = amount % 2 == 0 ? sapphire : 0;
    return system(3, "Gathering finished", "Your army carries everything home.", {resource, amount, found, kingdom, x, y});
}

Mail letterFrom(World& world, const std::string& name, const std::string& title, const std::string& text)
{
    const Lord& lord = world.lord(name);
    return {.type = 2, .title = title, .content = text, .annex = {lord.head, world.tag(lord)}, .sendId = lord.id, .sendName = lord.name};
}

Mail anyLetter(World& world, std::int64_t number)
{
    const Mail letters[] = {
        letterFrom(world, "Mara", "Trade?", "I have more wood than I can burn. Would you give me some stone for it?"),
        letterFrom(world, "Osric", "Neighbours", "Good morning! I live on the hill behind your fields. Nice walls."),
        letterFrom(world, "Gunnar", "", "Keep your soldiers at home tonight."),
        letterFrom(world, "Corin", "Advice", "You are further than I am. What should I build first, the academy or the barracks?"),
    };
    return letters[static_cast<std::size_t>(number) % std::size(letters)];
}

std::vector<std::pair<Post::Box, Mail>> sampleMails(World& world, std::int64_t now)
{
    const Lord &me = world.player(), &gunnar = world.lord("Gunnar"), &mara = world.lord("Mara"), &petra = world.lord("Petra");
    const Record hero = {"Astridanderssondottir", 12, 340};
    const std::int64_t began = (now - 50 * hour) * thousand, ended = (now - 2 * hour) * thousand;
    const std::string novel = "Dear neighbour,\n\nthe winter was long, and my soldiers told each other the same stories every night. Now that the roads are "
                              "dry again I would like to see more of the kingdom. Would you show me the way to the old fortress? I shall bring bread, "
                              "cheese and forty archers, in case we meet wolves.\n\nPlease answer soon.";
    Mail oldBattle = battle(world, {mara, {{infantry, 90}}}, {me, {{infantry, 300}, {archers, 200}}, 50});
    oldBattle.film = nullptr;
    const Record reward = {22001, 2, sapphire, 1, oak, 4};
    std::vector<std::pair<Post::Box, Mail>> all{
        {Post::LETTERS, {.title = {9015, Record::array()}, .content = {129506, {"num", 12, "lid.res", 6305}}, .isTemplate = true}},
        {Post::LETTERS, system(0, "Welcome to the kingdom|Some words before you begin", "Build farms first, then soldiers. And write to your neighbours!")},
        {Post::LETTERS, letterFrom(world, "Petra", "The old fortress", novel)},
        {Post::LETTERS, letterFrom(world, "Thessaly", "Join us", "The Iron Guard looks for builders. Think about it.")},
        {Post::LETTERS, system(25, "Maintenance", "The server was asleep for an hour. Please take this for your patience.", {{0, 5000, 0, 0, 0, 700}, reward})},
        {Post::REPORTS, system(1, "A quiet day", "Nothing happened. The guards played dice.")},
        {Post::REPORTS, gathered(3, 15001, 1, 96, 412)},
        {Post::REPORTS, gathered(2, 15000, 7, 120, 300)},
        {Post::REPORTS, oldBattle},
        {Post::REPORTS, battle(world, {gunnar, {{infantry, 300}, {archers, 150}}, 0, hero}, {me, {{infantry, 200}}, 80, {"Aldric", 4, 90}})},
        {Post::REPORTS, battle(world, {me, {{infantry, 400}, {cavalry, 90}}}, {petra, {{infantry, 120}}})},
        {Post::REPORTS, battle(world, {me, {{infantry, 40}}}, {petra, {}})},
        {Post::REPORTS, system(5, "Scout report", "Your scouts have come back.")},
        {Post::REPORTS, scouted(world, mara, 1)},
        {Post::REPORTS, scouted(world, petra, 4)},
        {Post::REPORTS, scouted(world, gunnar, 11)},
        {Post::REPORTS, system(5, "Scout report", "Your scouts have met an army.", {1, 10, "Gunnar", "FANG", 900, {infantry, 900}, "Yrsa", 9, {41, 15}, 0, {1, 138, 402}})},
        {Post::REPORTS, system(7, "Occupation", "The place is yours.", {me.name, 1, 100, 400, 108, 396, 1, {0, 250, 0, 10}})},
        {Post::REPORTS, system(28, "Retreat", "The fortress stands empty.", {"Rowena", 120, 0, 0, 5})},
        {Post::REPORTS, system(8, "The smithy is done", "A fine piece has left the smithy.", {{3002, 77, 3}})},
        {Post::REPORTS, system(8, "The smithy is done", "A fine piece has left the smithy.", {{1001, 78, 0}})},
        {Post::REPORTS, bossFight({1001, 20000, 20000, 12200, 1, 130, 402})},
        {Post::REPORTS, bossFight({1001, 20000, 1800, 0, 1, 130, 402})},
        {Post::REPORTS, bossFight({20001, 500000, 30000, 0, 1, 130, 402})},
        {Post::REPORTS, bossFight({30101, 80000, 28800, 5600, 1, 130, 402})},
        {Post::REPORTS, system(10, "Foreign scouts", "", {{"FANG", "Gunnar"}, place(gunnar)})},
        {Post::REPORTS, system(10, "Foreign scouts", "", {Record::array(), Record::array()})},
        {Post::REPORTS, system(11, "Alarm", "", {3, "", "", "", 0, "", Record::array(), Record::array(), "", 0, Record::array(), Record::array()})},
        {Post::REPORTS, system(11, "Alarm", "", {20, "1", "Gunnar", "Grey Fangs", now - hour, 550, {1, 2, 209}, {320, 150}, "Astrid", 12, {41, 15, 42, 10}, place(me)})},
        {Post::REPORTS, system(12, "A shipment", "Mara has sent you something.", {100, 200, 300, 400, 500})},
        {Post::REPORTS, system(19, "Harvest of swords You have reached a target", "Your reward", {began, ended, 3200, reward})},
        {Post::REPORTS, system(20, "Harvest of swords You are among the best", "Your reward", {began, ended, 0, 300, {22001, 22004}})},
        {Post::REPORTS, system(21, "The throne", "The crown is heavy. Wear it well.")},
        {Post::REPORTS, system(22, "The throne", "Somebody else sits there now.")},
        {Post::REPORTS, system(23, "A title for you", "The king thanks you for your service.", {3005})},
        {Post::REPORTS, system(24, "Your title", "The king is not pleased.|Your name was struck out.", {3101})},
        {Post::ALLIANCE, system(26, "Alliance event", "A gift for every member", {began, ended, 3200, 2001})},
        {Post::ALLIANCE, system(27, "Alliance event", "A gift for every member", {began, ended, 0, 3001})},
    };
    if (me.league != 0) {
        Mail call = letterFrom(world, "Rowena", "War at noon", "Everybody to the western pass, please. Bring archers.");
        all.emplace_back(Post::ALLIANCE, std::move(call));
    }
    return all;
}

}  // namespace standIn
