#pragma once

#include "dataMgr/activity/offer.h"

template <> struct vq::ParamOf<MSG::GAIN_ACTIVITY> : vq::Carries<> {};

// Blessings: for a time the server grants every player more output or speed. One offer for each of the ten kinds.
class GainManager : public OfferMgr
{
public:
    GainManager();
    std::int64_t getAttrAddn(std::int64_t id) const;    // of those that run now, in 1/10000
};
