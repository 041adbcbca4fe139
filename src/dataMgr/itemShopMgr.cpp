/*
 * Fetches the offers on demand and answers from them until resetData; even then the old ones stay
 * readable until a new reply replaces them.
 */
#include "dataMgr/itemShopMgr.h"

#include "vq/httpCmd.h"
#include "vq/msgCenter.h"

std::optional<std::int64_t> ItemShopMgr::getItemDiscount(std::int64_t sid) const
{
    const auto offer = std::ranges::find(offers, sid, &Offer::sid);
    // Empty both for an item that isn't on offer and for one listed without a discount.
    return offer == offers.end() ? std::nullopt : offer->discount;
}

bool ItemShopMgr::dataPrepare(bool tag, const Spinner& spinner)
{
    if (loaded) return true;
    vq::HttpCmd request = vq::operation(13, 9, Record::object(), [this, tag](const Record& reply) {
        // A refused request sends no message and leaves loaded false, so the next dataPrepare asks
        // again.
        if (vq::num(reply, "result", -1) != 0) return;
        read(reply);
        if (tag) vq::sendMsg<MSG::ITEM_SHOP>();
        else vq::sendMsg<MSG::DISCOUNT_ACTIVITY>();
    });
    if (spinner) request.hideLoading = spinner();
    vq::httpCmdSequence.send(std::move(request));
    return false;
}

void ItemShopMgr::read(const Record& reply)
{
    offers.clear();
    for (const Record& row : vq::at(reply, "normalshop")) {
        Offer& offer = offers.emplace_back(Offer{vq::num(row, 0), {}});
        if (row.size() > 1) offer.discount = vq::num(row, 1);
    }
    loaded = true;
}
