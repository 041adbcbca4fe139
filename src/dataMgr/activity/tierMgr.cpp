/*
 * Turns the record of a single offer into tiers and handles their claims. claim() marks a tier as
 * waiting and sends the operation; success leads to request(), which fetches the record anew and
 * only then ends the waiting.
 */
#include "dataMgr/activity/tierMgr.h"

#include "vq/httpCmd.h"

#include <algorithm>

void TierMgr::init()
{
    OfferMgr::init();
    waiting.clear();
}

std::vector<OfferTier> TierMgr::getTiers() const
{
    std::vector<OfferTier> tiers;
    for (const Record& row : vq::at(getOffer().told(), "activitys")) {
        const std::int64_t id = vq::num(row, "id");
        tiers.push_back({id, vq::text(row, "name"), vq::text(row, "text"), vq::numbers(vq::at(row, "obj")), vq::num(row, "gold"),
                         static_cast<OfferTier::Status>(vq::num(row, "status")), vq::num(row, "process"), vq::num(row, "processtarget"),
                         waiting.contains(id)});
    }
    // Pairs sort false before true: FINISHED is (false, 1), UNFINISHED (true, 0), COLLECTED (true,
    // 2), hence that order.
    std::ranges::stable_sort(tiers, {}, [](const OfferTier& tier) { return std::pair(tier.status != OfferTier::FINISHED, tier.status); });
    return tiers;
}

void TierMgr::claim(std::int64_t id)
{
    // A second claim is dropped while the first is still waiting.
    if (!waiting.insert(id).second) return;
    tell();
    vq::sendOperation(channel, 2, {{"name", getOffer().field}, {"id", id}}, [this, id](const Record& reply) {
        if (vq::num(reply, "result", -1) == 0) return request(id);
        waiting.erase(id);
        tell();
    });
}

// A claimed tier waits until its new status is known.
void TierMgr::request(std::int64_t claimed)
{
    vq::sendOperation(channel, 1, {{"activitys", getOffer().field}}, [this, claimed](const Record& reply) {
        const bool changed = vq::num(reply, "result", -1) == 0 && take(reply);
        // The mark goes even if the fetch failed, or the tier would wait for good. The erase
        // stands first so that `changed` cannot skip it.
        if (waiting.erase(claimed) > 0 || changed) tell();
    });
}
