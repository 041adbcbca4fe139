#pragma once

#include "obj/alliance/rallyWar.h"
#include "playerData/globalData.h"
#include "ui/ui.h"

// Base of a rally's details: who against whom, how long it gathers, and whose soldiers stand at its places. The hall of war
// below it keeps the alliance's rallies fresh; when this one is over the page closes.
class RallyDetail : public UI
{
public:
    void heartbeat(double dt) override;

protected:
    struct Differences {
        int dataKind = 0;                           // of alliance data that lists the rally
        std::string attacker, target, city;
        int operation = 0;                          // tells the supporters ...
        std::int64_t id = 0;                        // ... of whom
        std::size_t nameColumn = 0;                 // of a supporter's row; his soldiers and his arrival follow
        std::string before;                         // every supporter's name
    };
    void openDetail(Differences differences);
    virtual const RallyWar* rally() const = 0;      // over: nullptr
    virtual void supportersKnown(const Record&) {}
    virtual void showFreePlace(Node&, int) {}
    virtual void joined(std::int64_t soldiers) = 0; // the player's have set out; the alliance has to know

    // What has to be asked comes first.
    void sendSoldiers(globalData::MARCH_TYPE type, std::int64_t armyID);
    bool supports() const;                          // the player does
    void showPlaces();                              // again, as far as the list has been scrolled

private:
    struct Supporter {
        std::string name;
        std::int64_t soldiers = 0, arrival = 0;
    };
    void listSupporters(const Record& reply);
    void showPlace(Node& row, int place);
    void showArrivals();
    void setOut(std::int64_t soldiers, std::int64_t seconds);

    Differences page;
    Ref<Node> pattern;
    std::vector<Supporter> supporters;
    bool listed = false;                            // they are known
    bool hasJoined = false;
};
