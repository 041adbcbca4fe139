#pragma once

#include "server/feature.h"

namespace standIn {

// Gift codes, the switches of notifications and reminders, announcements and a running boost, and what one learns of other players.
class Herald : public Feature
{
public:
    explicit Herald(const Surroundings& with);
    void addTo(Record& login) const override;
    void furnish() override;

private:
    Record redeem(const Record& operation);
    Record savePush(const Record& operation);
    Record saveReminders(const Record& operation);
    Record announcements() const;

    CityRecord& city;
    bool codeUsed = false;
    Record pushStates;                              // by kind of notice
    bool furnished = false;                         // there are announcements
};

}  // namespace standIn
