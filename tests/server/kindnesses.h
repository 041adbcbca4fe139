#pragma once

#include "server/feature.h"
#include "server/ruleTable.h"

#include <vector>

namespace standIn {

// What members do for each other from afar: helps with what takes time (16/31, 16/32, 16/40, 16/41) and the alliance's gifts
// (16/53, 16/54, 16/60).
class Kindnesses : public Feature
{
public:
    explicit Kindnesses(const Surroundings& with);
    void furnishMember() override;
    void pass() override;                           // the badges

private:
    struct Request {
        std::int64_t member = 0;
        int work = 0;                               // kind of countdown
        std::int64_t subject = 0, level = 0;
        int helps = 0;
        std::int64_t hiddenUntil = 0;               // the player has helped; later the member asks for the next work
    };
    struct Gift {
        std::int64_t id, sid, end;
        const char* giver;
        bool opened = false;
    };
    bool isOpen(const Request& request) const;      // an ally asks for it now
    std::vector<Record> open();
    Record ask(const Record& operation);
    Record helpOne(const Record& operation);
    Record helpAll();
    std::int64_t help(Request& request);            // what the player earns by it
    Record gifts() const;
    Record openGift(std::int64_t id);
    Record clear(std::int64_t id);

    CityRecord& city;
    Works& works;
    World& world;
    std::vector<Request> requests;
    std::vector<Gift> presents;
    RuleTable<UnionGiftRow> kinds{"AllienceGift"};
};

}  // namespace standIn
