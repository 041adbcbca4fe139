#include "dataMgr/activity/offer.h"

#include "player.h"

#include <algorithm>

using globalData::OPEN_STATUS;

bool Offer::take(const Record& reply)
{
    if (!in(reply) || vq::at(reply, field) == record) return false;
    record = vq::at(reply, field);
    window = {vq::num(record, "starttime") / times, vq::num(record, "endtime") / times};
    ran = runs();
    return true;
}

bool Offer::turned()
{
    return std::exchange(ran, runs()) != ran;
}

void Offer::forget()
{
    record = nullptr;
    window = {};
}

// Without its milliseconds a time is over in the second after it only.
bool Offer::runs() const
{
    const std::int64_t late = times == MILLISECONDS ? 1 : 0;
    return window.stateAt(player.getServerTime() - late) == OPEN_STATUS::OPEN;
}

std::int64_t Offer::getTime() const
{
    return window.secondsLeft(OPEN_STATUS::OPEN, player.getServerTime());
}

void OfferMgr::init()
{
    for (Offer& offer : offers) offer.forget();
}

// The offers of a login replace all earlier ones; a reply without any says nothing about them.
void OfferMgr::initData(const Record& reply)
{
    const auto named = [&](const Offer& offer) { return offer.in(reply); };
    if (std::ranges::none_of(offers, named)) return;
    for (Offer& offer : offers)
        if (!named(offer)) offer.forget();
    syncData(reply);
}

void OfferMgr::syncData(const Record& heart)
{
    if (take(heart)) tell();
}

// Here and below every offer has to be asked, so counting takes the place of any_of.
void OfferMgr::heartbeat(std::int64_t)
{
    if (std::ranges::count_if(offers, &Offer::turned) > 0) tell();
}

bool OfferMgr::take(const Record& reply)
{
    return std::ranges::count_if(offers, [&](Offer& offer) { return offer.take(reply); }) > 0;
}
