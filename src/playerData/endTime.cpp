/*
 * Converts seconds left into a fixed server time and back; 0 stands for nothing running.
 */
#include "playerData/endTime.h"

#include "player.h"

#include <algorithm>

EndTime EndTime::in(std::int64_t seconds)
{
    EndTime end;
    if (seconds > 0) end.at = player.getServerTime() + seconds;
    return end;
}

std::int64_t EndTime::left() const
{
    return isSet() ? std::max<std::int64_t>(at - player.getServerTime(), 0) : 0;
}
