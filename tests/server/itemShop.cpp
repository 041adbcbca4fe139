/*
 * Lists the items of the shop and sells them one at a time for diamonds. Both shelf and buy take
 * today's percentage from discount, so the price shown and the price accepted agree.
 */
#include "server/itemShop.h"

namespace standIn {

namespace {

std::optional<std::int64_t> discount(std::int64_t sid)      // in percent of the full price
{
    constexpr std::int64_t percents[] = {0, 80, 0, 0, 50, 0, 75};
    // The remainder of the sid by 7 picks the entry, and 0 means full price: 22002 leaves 1 and
    // costs 80 percent.
    const std::int64_t percent = percents[sid % std::size(percents)];
    return percent == 0 ? std::nullopt : std::optional(percent);
}

}  // namespace

ItemShop::ItemShop(const Surroundings& with) : city(with.city)
{
    with.answers.operations[{13, 1}] = [this](const Record& operation) { return buy(operation); };
    with.answers.operations[{13, 9}] = [this](const Record&) { return Record{{"result", 0}, {"normalshop", shelf()}}; };
}

Record ItemShop::shelf() const
{
    Record offers = Record::array();
    for (const ShopIDRow& row : *sold) {
        if (row.normalSid <= 0) continue;
        Record offer = Record::array({row.normalSid});
        // An offer without a discount has one element, a cheaper one has the percentage as its
        // second.
        if (const auto percent = discount(row.normalSid)) offer.push_back(*percent);
        offers.push_back(offer);
    }
    return offers;
}

// A price that is neither today's nor the full one comes from an old list.
Record ItemShop::buy(const Record& operation)
{
    constexpr int shopChanged = 71;
    const std::int64_t sid = vq::num(operation, "sid");
    const ItemRow* item = items->bySid(sid);
    if (!item || !sold->find([sid](const ShopIDRow& row) { return row.normalSid == sid; })) return refuse(NO_ITEM);
    const std::int64_t price = vq::num(operation, "price", item->sale);
    // The cheaper price is rounded down: 75 at 75 percent is 56. The full price is accepted even
    // for a discounted item, and a request without a price pays it.
    if (price != item->sale && price != item->sale * discount(sid).value_or(100) / 100) return refuse(shopChanged);
    if (!city.payGold(price)) return refuse(NO_DIAMONDS);
    city.changeItem(sid, 1);
    return accept();
}

}  // namespace standIn
