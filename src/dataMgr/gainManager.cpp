/*
 * Sums what the running offers add to one attribute. The table `kinds` ties the field of each
 * offer to the attributes it raises; noneYet makes the offers from it, and getAttrAddn walks both
 * lists side by side.
 */
#include "dataMgr/gainManager.h"

#include "vq/msgCenter.h"

#include <algorithm>
#include <array>

namespace {

struct Kind {
    const char* field;
    std::vector<std::int64_t> attributes;
};
const std::array<Kind, 10> kinds = {{
    {"allresbuffactivity", {101, 102, 103, 104, 105}},
    {"buildspeedbuffactivity", {107}},
    {"foodbuffactivity", {102}},
    {"minebuffactivity", {105}},
    {"reserchbuffactivity", {106}},
    {"resspeedbuffactivity", {110}},
    {"rockbuffactivity", {104}},
    {"silverbuffactivity", {101}},
    {"trainspeedbuffactivity", {109}},
    {"woodbuffactivity", {103}},
}};

std::vector<Offer> noneYet()
{
    std::vector<Offer> offers;
    for (const Kind& kind : kinds) offers.emplace_back(kind.field);
    return offers;
}

}  // namespace

GainManager::GainManager() : OfferMgr(noneYet(), [] { vq::sendMsg<MSG::GAIN_ACTIVITY>(); }) {}

std::int64_t GainManager::getAttrAddn(std::int64_t id) const
{
    std::int64_t total = 0;
    for (std::size_t kind = 0; kind < kinds.size(); ++kind) {
        // One index serves both lists, so the offers must stay in the order of `kinds`.
        const Offer& offer = getOffers()[kind];
        // Attribute 102 stands in two rows: if both run, with 500 and 300, the result is 800.
        if (offer.runs() && std::ranges::find(kinds[kind].attributes, id) != kinds[kind].attributes.end()) total += vq::num(offer.told(), "value");
    }
    return total;
}
