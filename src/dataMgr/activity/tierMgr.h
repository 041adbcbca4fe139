#pragma once

#include "dataMgr/activity/offer.h"

#include <set>

// A step of an offer that rewards the player the further he gets.
struct OfferTier {
    enum Status { UNFINISHED, FINISHED, COLLECTED };
    std::int64_t id = 0;
    std::string name, text;
    std::vector<std::int64_t> items;                // sid, count, sid, count ...
    std::int64_t gold = 0;                          // diamonds besides
    Status status = UNFINISHED;
    std::int64_t process = 0, target = 0;           // how far the player is
    bool waits = false;                             // for the answer to its claim
};

// What buying and spending diamonds have in common: tiers, each of which can be claimed once.
class TierMgr : public OfferMgr
{
public:
    using OfferMgr::OfferMgr;
    void init() override;
    std::vector<OfferTier> getTiers() const;        // what can be claimed first, what has been claimed last
    void requestData() { request(0); }
    void claim(std::int64_t id);

private:
    void request(std::int64_t claimed);
    static constexpr int channel = 29;
    std::set<std::int64_t> waiting;                 // tiers whose claim has not been answered
};
