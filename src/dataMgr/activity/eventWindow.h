#pragma once

#include "playerData/globalData.h"

// From when until when an event runs, in seconds of server time; the end belongs to it no more.
struct EventWindow {
    std::int64_t startTime = 0, endTime = 0;

    globalData::OPEN_STATUS stateAt(std::int64_t now) const;
    std::int64_t secondsLeft(std::int64_t now) const { return secondsLeft(stateAt(now), now); }
    // To its end, to its start if it is NOT_OPEN, 0 if it is closed; never below 0.
    std::int64_t secondsLeft(globalData::OPEN_STATUS state, std::int64_t now) const;
    std::int64_t total() const { return endTime - startTime; }
};
