#pragma once

#include "dataMgr/activity/offer.h"
#include "dataMgr/itemShopMgr.h"
#include "vq/msgCenter.h"

// The market day: items of the shop, listed together. Their prices are the shop's.
class DiscountManager : public OfferMgr
{
public:
    DiscountManager() : OfferMgr({Offer("discountactivity")}, [] { vq::sendMsg<MSG::DISCOUNT_ACTIVITY>(); }) {}
    std::vector<std::int64_t> getItems() const { return vq::numbers(vq::at(getOffer().told(), "prop")); }
};
