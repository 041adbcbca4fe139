/*
 * Turns the login reply into today's gift day and a taken mark for each day, then marks today once
 * the server has given its gift.
 */
#include "dataMgr/noviceGiftMgr.h"

#include "vq/msgCenter.h"

#include <algorithm>

namespace {
constexpr int lastDay = 14;
}

void NoviceGiftMgr::init()
{
    day = 0;
    taken = false;
    days.clear();
}

void NoviceGiftMgr::initData(const Record& reply)
{
    init();
    const Record& gifts = vq::at(reply, "new7d");   // [today from 0, taken today, one bit for each day taken]
    day = -1;
    taken = true;
    if (gifts.is_null()) return;
    // The server's 0 becomes day 1, while 13 and anything above it become 14.
    day = static_cast<int>(std::clamp<std::int64_t>(vq::num(gifts, 0) + 1, 1, lastDay));
    taken = vq::num(gifts, 1) != 0;
    for (int i = 0; i < lastDay; ++i) days.push_back(static_cast<int>(vq::num(gifts, 2) >> i & 1));
}

void NoviceGiftMgr::receive()
{
    if (day > 0) days.at(static_cast<std::size_t>(day - 1)) = 1;
    taken = true;
    vq::sendMsg<MSG::NOVICE_GIFT>();
}
