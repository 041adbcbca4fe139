// How the four kinds of ranked events differ.

#include "dataMgr/activity/bossActivityMgr.h"
#include "dataMgr/activity/kingdomActivityMgr.h"
#include "dataMgr/activity/soloActivityMgr.h"
#include "dataMgr/activity/unionActivityMgr.h"
#include "player.h"
#include "vq/msgCenter.h"

#include <algorithm>

namespace {
template <MSG id> void tell() { vq::sendMsg<id>(); }
}

// With opensAfter 1, an event that starts at 1000 is opened by the heartbeat at 1001.
SoloActivityMgr::SoloActivityMgr()
    : RankedEventMgr({.fetch = 1, .history = 2, .field = "personactivity", .tell = tell<MSG::SOLO_ACTIVITY>, .opensAfter = 1,
                      .pollEvery = 11, .pollsAfterOne = true, .historyAges = true, .playersAt = 2})
{
}

void SoloActivityMgr::syncData(const Record& heart)
{
    // A heart without the field must not reset the points to 0, and without an event there is
    // nowhere to keep them.
    if (!event || !vq::has(heart, "perScore")) return;
    event->perScore = vq::num(heart, "perScore");
    rules.tell();
}

// No field is named, so initData() asks the server instead of reading the login's record.
UnionActivityMgr::UnionActivityMgr()
    : RankedEventMgr({.fetch = 3, .history = 4, .tell = tell<MSG::UNION_ACTIVITY>, .pollEvery = 61, .pollsWithoutOne = true,
                      .pollsAfterOne = true, .asksAtEnd = true, .alliancesAt = 2})
{
}

KingdomActivityMgr::KingdomActivityMgr()
    : RankedEventMgr({.fetch = 6, .history = 7, .field = "serveractivity", .tell = tell<MSG::KINGDOM_ACTIVITY>, .closesAfter = 0,
                      .pollEvery = 300, .pollsWithoutOne = true, .asksAtEnd = true, .mayBeNone = true, .wars = true,
                      .playersAt = 6, .alliancesAt = 7})
{
}

// Neither poll flag is set, so the base class never asks again by itself; the heartbeat below
// does.
BossActivityMgr::BossActivityMgr()
    : RankedEventMgr({.fetch = 8, .field = "newbossactivity", .tell = tell<MSG::BOSS_ACTIVITY>, .announcedFor = 3 * 86400,
                      .mayBeNone = true})
{
}

void BossActivityMgr::init()
{
    RankedEventMgr::init();
    sinceRequest = 0;
}

void BossActivityMgr::heartbeat(std::int64_t dt)
{
    RankedEventMgr::heartbeat(dt);
    constexpr std::int64_t minute = 60;
    sinceRequest += dt;
    // The status comes first because it is CLOSE when there is no event, and `event` may not be
    // read then. Once refreshTime has passed, the next time is asked for at most once a minute
    // until an answer brings a later one.
    if (getStatus() == globalData::OPEN_STATUS::CLOSE || event->refreshTime >= player.getServerTime() || sinceRequest < minute) return;
    sinceRequest = 0;
    request();
}

std::int64_t BossActivityMgr::getTime() const
{
    return event ? std::max<std::int64_t>(event->refreshTime - player.getServerTime(), 0) : 0;
}
