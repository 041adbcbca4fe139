#pragma once

#include "dataMgr/activity/offer.h"

template <> struct vq::ParamOf<MSG::HDBOSS_ACTIVITY> : vq::Carries<> {};

// The festival: bosses that stand on the map for its time.
class HdbossMgr : public OfferMgr
{
public:
    struct Boss {
        std::string name;
        std::vector<std::int64_t> sids;             // rows of `HDBoss`, one a level
        std::vector<std::int64_t> prizes;           // items for whoever defeats it
        std::int64_t style = 0;                     // as in those rows
    };
    HdbossMgr();
    std::vector<Boss> getBosses() const;
    std::int64_t firstPrize(std::int64_t sid) const;    // of a row of `HDBoss`; 0: none is known
};
