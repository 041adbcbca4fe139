#pragma once

#include "dataMgr/activity/eventWindow.h"
#include "dataMgr/dataMgr.h"

#include <vector>

// Something that the server offers for a time, in the words of its last record. Whether it runs follows from its times alone.
class Offer
{
public:
    enum Times { SECONDS = 1, MILLISECONDS = 1000 };    // what its record counts
    explicit Offer(const char* field_, Times times_ = SECONDS) : field(field_), times(times_) {}

    bool in(const Record& reply) const { return vq::has(reply, field); }
    bool take(const Record& reply);                 // true: that tells something new about it
    bool turned();                                  // true: it has begun or ended since the last take() or turned()
    void forget();

    const Record& told() const { return record; }   // null: there has been none
    const EventWindow& getWindow() const { return window; }
    bool runs() const;
    std::int64_t getTime() const;                   // seconds to its end, never below 0
    const char* const field;                        // its name in replies and operations

private:
    const Times times;
    Record record;
    EventWindow window;
    bool ran = false;
};

// What the managers of offers have in common. Their message goes out when something has really changed.
class OfferMgr : public DataMgr
{
public:
    OfferMgr(std::vector<Offer> offers_, void (*tell_)()) : tell(tell_), offers(std::move(offers_)) {}
    void init() override;
    void initData(const Record& reply) override;
    void syncData(const Record& heart) override;
    void heartbeat(std::int64_t dt) override;

    const std::vector<Offer>& getOffers() const { return offers; }
    const Offer& getOffer() const { return offers.front(); }    // of a manager that has just one

protected:
    bool take(const Record& reply);                 // true: something has changed
    void (*const tell)();

private:
    std::vector<Offer> offers;
};
