#pragma once

#include "server/feature.h"
#include "server/ruleTable.h"

namespace standIn {

// Where the player lives and what he remembers: moves of his city (22/9, 22/10), his bookmarks (11), and the kings of the
// world (world command 10).
class Travels : public Feature
{
public:
    explicit Travels(const Surroundings& with);     // after the kingdoms: it looks who lives where
    void welcome() override { bookmarks = Record::array(); }

private:
    int moveTo(const Record& order);                // pays for it; the refusal, 0: none
    bool isTaken(const Record& order) const;
    Record moveCity(const Record& order);
    Record changeKingdom(const Record& order);
    Record kings() const;

    Record addBookmark(const Record& order);
    Record deleteBookmark(const Record& order);
    Record editBookmark(const Record& order);
    Record::iterator bookmarkAt(const Record& order);

    CityRecord& city;
    World& world;
    Answers::Answer tiles;
    RuleTable<ItemRow> items{"Item"};
    RuleTable<ServerListRow> kingdoms{"serverInfo/test_ServerList"};
    Record bookmarks;                               // [name, kingdom, x, y, kind]
};

}  // namespace standIn
