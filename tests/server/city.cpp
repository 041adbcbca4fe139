/*
 * Holds one player's record and answers the client's requests by looking them up in tables that
 * the features fill when they are built. A command is found by its name, or by its type for the
 * world; an operation by its channel and type. Handlers change the shared CityRecord, which
 * gathers the changes until takeHeart() hands them over and starts anew. Features are run in the
 * order in which the constructor adds them. furnish() or welcome() may follow to give the city
 * more to start with.
 */
#include "server/city.h"

#include "server/allies.h"
#include "server/barracks.h"
#include "server/builders.h"
#include "server/campaign.h"
#include "server/captives.h"
#include "server/chatter.h"
#include "server/friends.h"
#include "server/events.h"
#include "server/dailyTasks.h"
#include "server/garrison.h"
#include "server/gifts.h"
#include "server/armies.h"
#include "server/itemShop.h"
#include "server/harvest.h"
#include "server/herald.h"
#include "server/hospital.h"
#include "server/items.h"
#include "server/kindnesses.h"
#include "server/leagueShop.h"
#include "server/leagues.h"
#include "server/lordsHero.h"
#include "server/mall.h"
#include "server/newcomer.h"
#include "server/offers.h"
#include "server/officers.h"
#include "server/post.h"
#include "server/quests.h"
#include "server/rallies.h"
#include "server/research.h"
#include "server/smithy.h"
#include "server/thrones.h"
#include "server/kingdoms.h"
#include "server/travels.h"
#include "server/wall.h"
#include "server/works.h"

#include <chrono>

using namespace standIn;

namespace {

// The real time, which the city uses until setClock() puts another clock in its place.
std::int64_t present()
{
    using namespace std::chrono;
    return duration_cast<seconds>(system_clock::now().time_since_epoch()).count();
}

// A city after its first evening: every kind of record that a login brings is there, if only as an empty list.
Record newCity()
{
    // Lists are told apart by position: {1009, 4, 11} is a building of kind 1009 at level 4 on
    // plot 11, and the items are pairs, so 22001, 5 means five pieces of 22001. CityRecord reads
    // them by these places.
    return {
        {"result", 0},
        {"v_q_key", "stand-in-key"},
        // --- the player
        {"id", 10001}, {"name", "Aldric"}, {"lv", 5}, {"exp", 120}, {"power", 5400}, {"title", 0},
        {"monthcard", 0}, {"monthcardtime", 0}, {"monthcardgold", 100}, {"monthcardobjid", 0},
        {"jihadL", 80}, {"fristLeague", 0}, {"support", 0}, {"nAward", 1}, {"guide", 0},
        // --- his place: kingdom and tile
        {"serverID", 1}, {"k", 1}, {"x", 100}, {"y", 400},
        // --- stocks
        {"gold", 5000}, {"silver", 80000}, {"food", 250000}, {"wood", 250000}, {"rock", 60000}, {"mine", 40000},
        {"items", {22001, 5, 22003, 3, 22006, 2, 20751, 1}}, {"items1", Record::array()}, {"items2", Record::array()},
        {"vip", {1, 0, 0, 1}},
        // --- buildings: kind, level, plot
        {"build_in", {{1018, 5, 1}, {1001, 5, 2}, {1019, 5, 3}, {1020, 1, 4}, {1021, 1, 5}, {1022, 1, 6},
                      {1009, 4, 11}, {1007, 4, 12}, {1006, 3, 13}, {1010, 2, 15}, {1011, 2, 16},
                      {1015, 2, 17}}},
        {"build_out", {{1002, 4, 1}, {1002, 4, 2}, {1003, 4, 3}, {1003, 3, 4}, {1005, 2, 5}, {1004, 2, 6},
                       {1014, 3, 7}, {1017, 3, 8}}},
        {"ability", {11001}},
        // --- countdowns
        {"cd", Record::array()}, {"cdh", Record::array()}, {"buff", {Record::array(), Record::array()}},
        // --- troops: counts of the four types
        {"branch", {800, 400, 200, 0}}, {"branchA", {0, 0, 0, 0}}, {"branchH", {25, 10, 0, 0}},
        {"trap", Record::array()},
        // --- the hero, and what he owns
        {"hero", {1001, "Aldric", 0, 0, Record::array(), 501, "1", Record::array(), 0}},
        {"incrP", 0}, {"heroS", 0}, {"equip", Record::array()}, {"equipN", {0, 0, 0, 0, 0, 0, 0}}, {"equipL", 12},
        // --- the rest
        {"league", 0}, {"skirmJ", 0}, {"skirmC", 0},
        {"not_Read", {0, 0, 0, 0}},
    };
}

}  // namespace

City::City()
{
    // The record and the clock come first, since the world and the features are built upon them
    // and may use them at once.
    city.login = newCity();
    city.clock = present;
    world = std::make_unique<World>(city);
    auto shared = std::make_unique<Works>(city);
    auto office = std::make_unique<Post>(city, *world, answers);
    // These two are named here before they move into the list. Moving a unique_ptr leaves its
    // object where it is, so what the features keep of them stays valid.
    const Surroundings with{city, *shared, *world, *office, answers};
    // Being first in the list, these two also come first in each round of pass(), furnish() and
    // addTo().
    features.push_back(std::move(shared));
    features.push_back(std::move(office));
    add<Newcomer>(with);
    add<Harvest>(with);
    add<Builders>(with);
    add<Items>(with);
    add<ItemShop>(with);
    add<Mall>(with);
    add<Allies>(with);
    add<Leagues>(with);
    add<Officers>(with);
    add<Barracks>(with);
    add<Hospital>(with);
    add<Wall>(with);
    add<Garrison>(with);
    add<Quests>(with);
    add<DailyTasks>(with);
    add<Gifts>(with);
    add<Research>(with);
    add<Smithy>(with);
    add<Herald>(with);
    add<LordsHero>(with);
    add<Captives>(with);
    add<Kingdoms>(with);
    add<Events>(with);
    add<Offers>(with);
    add<Travels>(with);
    add<Armies>(with);
    add<Rallies>(with);
    add<Kindnesses>(with);
    add<LeagueShop>(with);
    add<Thrones>(with);
    add<Friends>(with);
    add<Chatter>(with);
    add<Campaign>(with);
    // operation() reads the language after the handler has run, so this very reply is already in
    // the new one.
    answers.operations[{22, 8}] = [this](const Record& operation) {
        city.language = static_cast<int>(vq::num(operation, "langID"));
        return accept();
    };
    // The reply is the whole login record, so the client gets the new name and hero without
    // logging in again.
    answers.operations[{22, 5}] = [this](const Record& operation) {     // the player has chosen his name
        city.login["name"] = vq::text(operation, "name");
        city.login["hero"][0] = vq::num(operation, "sid");              // and who stands for him
        city.login.erase("setName");
        return login();
    };
}

// Destroying the world needs its complete type, which this file has through the features' headers.
// Members go in reverse order of declaration, so the features end before the answers, the world
// and the record to which they refer.
City::~City() = default;

// A feature enters its handlers into the answers while it is constructed; nothing else has to be
// registered.
template <class T> void City::add(const Surroundings& with)
{
    features.push_back(std::make_unique<T>(with));
}

void City::furnish(bool member)
{
    city.login["name"] = "Axel";                    // reports have room for it beside his alliance's tag
    // Two rounds, so that every feature has furnished its own part before the first one adds what
    // a member of an alliance has.
    for (const auto& feature : features) feature->furnish();
    if (!member) return;
    for (const auto& feature : features) feature->furnishMember();
}

void City::welcome()
{
    for (const auto& feature : features) feature->welcome();
}

Record City::login() const
{
    // The features add to a copy. What they put in for this moment, such as the seconds left of a
    // task, does not get into the stored record.
    Record reply = city.login;
    reply["systime"] = city.now();
    for (const auto& feature : features) feature->addTo(reply);
    return reply;
}

Record City::command(const std::string& command, const Record& fields)
{
    // The language is read only after the answer, because a login may have just changed it.
    Record reply = answer(command, fields);
    speak(reply, city.language);
    return reply;
}

// The first match wins: login and name check, then the table of commands, then the world's table
// by type. What nobody answers is accepted with result 0, so the client can go on.
Record City::answer(const std::string& command, const Record& fields)
{
    if (command == "action/login" || command == "action/create") {
        city.language = static_cast<int>(vq::num(fields, "langID", city.language));
        return login();
    }
    if (command == "action/checkname") return {{"result", 0}, {"text", "0"}};
    if (const auto answer = answers.commands.find(command); answer != answers.commands.end()) return answer->second(fields);
    if (command != "action/world") return accept();
    const auto answer = answers.world.find(vq::num(fields, "type"));
    return answer == answers.world.end() ? accept() : answer->second(fields);
}

Record City::operation(const Record& operation)
{
    // Each feature catches up before the handler judges the operation, and does so even if the
    // operation turns out to be unknown.
    for (const auto& feature : features) feature->pass();
    const auto answer = answers.operations.find({vq::num(operation, "channel"), vq::num(operation, "type")});
    if (answer == answers.operations.end()) return accept();
    Record reply = answer->second(operation);
    speak(reply, city.language);
    return reply;
}

Record City::takeHeart()
{
    for (const auto& feature : features) feature->pass();       // what the answer has brought about
    // These are marks for the client alone and go straight into the changes. set() would also
    // write the 1 into the login record, in place of the number of the player's alliance.
    if (city.changes.contains("power") && city.stock("league") != 0) city.changes["league"] = city.changes["member"] = 1;
    // The exchange leaves an empty object behind, so each change is told once. A heart without
    // changes still carries the time.
    Record heart = std::exchange(city.changes, Record::object());
    heart["systime"] = city.now();
    speak(heart, city.language);
    return heart;
}
