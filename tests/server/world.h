#pragma once

#include "server/cityRecord.h"

#include <array>
#include <map>
#include <set>
#include <string>
#include <vector>

namespace standIn {

struct Lord {
    std::int64_t id = 0;
    std::string name;
    std::int64_t league = 0;                        // his alliance; 0: none
    int rank = 0;                                   // in it: 1 to 5, the leader
    std::int64_t kingdom = 1;
    int x = 0, y = 0;                               // his city
    std::int64_t head = 1001;                       // its picture
    std::int64_t power = 0, kills = 0;
    int level = 1, vip = 1;
    Record sign = "";                               // his words to the world
    std::int64_t title = 0;                         // from the king; 0: none
};

// An alliance, as the server's records call it.
struct League {
    std::int64_t id = 0;
    std::string name, tag;
    std::int64_t icon = 1;
    Record notice = "";                             // describes it to everybody
    Record language = 3;
    bool approves = false;                          // who wants to join has to apply
    Record announcement = "";                       // for its members
    std::int64_t giftExp = 0, funds = 0;
};

// The player's kingdom's, in its battle.
struct Fortress {
    static constexpr std::int64_t duration = 5 * 3600;          // an army needs three hours to get there
    std::int64_t start = 0;                         // of the battle; 0: not yet known
    std::int64_t holder = 0, since = 0;             // a lord; 0: nobody
    bool contested(std::int64_t time) const { return start != 0 && start <= time && time < start + duration; }
};

// Everybody whom the player can meet, and every alliance: whatever names a lord asks here. New features add rows to the
// tables in world.cpp, never names of their own.
//     const Lord& sender = world.lord("Rowena");
//     row = {sender.id, sender.name, world.tag(sender), sender.head};
class World
{
public:
    explicit World(CityRecord& city);

    // The player is one of them, as his record has him. Any other id has a lord behind it, too, the same one each time.
    // References stay good; a League's until it is disbanded.
    const Lord& lord(std::int64_t id);
    const Lord& lord(const std::string& name);      // one of the table
    const Lord* find(const std::string& name);      // what a player typed; nobody: nullptr
    const Lord& player() { return lord(city.stock("id")); }
    const Lord* at(std::int64_t kingdom, int x, int y) const;       // who is known to live there; nobody: nullptr
    static std::int64_t settlerAt(std::int64_t kingdom, int x, int y);  // the id of whoever might settle there
    void setTitle(std::int64_t lord, std::int64_t title);

    League* league(std::int64_t id);                // none: nullptr
    League* playersLeague() { return league(city.stock("league")); }
    const std::map<std::int64_t, League>& allLeagues() const { return leagues; }
    std::string tag(const Lord& lord);              // of his alliance; none: ""
    static std::string tagFor(const std::string& name);             // of an alliance that calls itself so
    std::string leagueName(const Lord& lord);
    std::vector<const Lord*> members(std::int64_t league);          // the highest rank first, the player among them
    const Lord& leader(std::int64_t league) { return *members(league).front(); }

    std::set<std::int64_t> applicants;              // want to join the player's alliance
    Record guests = Record::array();                // allies' soldiers in his embassy: [army, name, soldiers, arrival]

    Fortress fortress;

    // What waits for the player's attention there; features keep it up to date.
    struct {
        std::int64_t defences = 0, rallies = 0, applicants = 0, helps = 0, gifts = 0, fights = 0;
    } waiting;
    Record counters() const { return {waiting.defences, waiting.rallies, waiting.applicants, waiting.helps, waiting.gifts, waiting.fights}; }

    // What members do. Of the player, the record changes as well; the client hears it from whoever answers.
    League& found(const std::string& name);         // by nobody yet
    void setMember(std::int64_t lord, std::int64_t league, int rank);   // league 0: he leaves
    void disband(std::int64_t league);

private:
    void addCompanions(const League& league);

    CityRecord& city;
    std::map<std::int64_t, Lord> lords;
    std::map<std::array<std::int64_t, 3>, std::int64_t> homes;      // who lives at kingdom, x, y
    std::map<std::int64_t, League> leagues;
};

}  // namespace standIn
