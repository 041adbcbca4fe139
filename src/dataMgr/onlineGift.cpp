/*
 * Keeps the next gift and runs its countdown, announcing both changes of gift and readiness.
 */
#include "dataMgr/onlineGift.h"

#include "vq/msgCenter.h"

#include <algorithm>

void OnlineGift::read(const Record& gift)
{
    itemSid = vq::num(gift, 0);
    cd = std::max<std::int64_t>(vq::num(gift, 1), 0);
}

void OnlineGift::initByData(const Record& next)
{
    read(next);
    vq::sendMsg<MSG::ONLINE_GIFT>();
}

void OnlineGift::heartbeat(std::int64_t dt)
{
    // A countdown already at zero stays silent, so heartbeats don't repeat the message.
    if (cd == 0) return;
    cd = std::max<std::int64_t>(cd - dt, 0);
    if (cd == 0) vq::sendMsg<MSG::ONLINE_GIFT>();
}
