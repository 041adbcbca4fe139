/*
 * Derives an event's state and its remaining seconds from its two times. A window from 100 to 200
 * is NOT_OPEN at 99, OPEN at 100 and CLOSE at 200.
 */
#include "dataMgr/activity/eventWindow.h"

#include <algorithm>

using globalData::OPEN_STATUS;

OPEN_STATUS EventWindow::stateAt(std::int64_t now) const
{
    return startTime > now ? OPEN_STATUS::NOT_OPEN : endTime > now ? OPEN_STATUS::OPEN : OPEN_STATUS::CLOSE;
}

std::int64_t EventWindow::secondsLeft(OPEN_STATUS state, std::int64_t now) const
{
    if (state == OPEN_STATUS::CLOSE) return 0;
    return std::max<std::int64_t>((state == OPEN_STATUS::OPEN ? endTime : startTime) - now, 0);
}
