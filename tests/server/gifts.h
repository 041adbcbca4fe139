#pragma once

#include "server/feature.h"
#include "server/ruleTable.h"

namespace standIn {

// What the player collects for coming back: the gifts for staying online and of the first fourteen days (channel 19), of the
// castle's levels, the daily sign-in and the monthly card (channel 22).
class Gifts : public Feature
{
public:
    explicit Gifts(const Surroundings& with);
    void addTo(Record& login) const override;
    void furnish() override { begin(6, 3, 12); }
    void welcome() override { begin(0, 0, 0); }

private:
    void begin(int daysPlayed, std::int64_t castleGifts, std::int64_t cardDays);
    Record openOnline();
    Record openNovice();
    Record openCastle();
    Record signIn();
    Record useCard();
    Record online() const;                          // [item, seconds]; none is left: [0, 0]

    CityRecord& city;
    RuleTable<DailyRow> monthly{"Daily"}, weekly{"Daily_S"};     // the others are for a kingdom's first week
    RuleTable<NoviceGiftRow> novice{"Daily_X"};
    RuleTable<MainRow> castles{"B_main"};
    RuleTable<ItemRow> items{"Item"};
    std::size_t opened = 0;                         // gifts for staying online
    std::int64_t nextOnline = 0;                    // when the next one may be opened; 0: there are none
};

}  // namespace standIn
