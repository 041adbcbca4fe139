#pragma once

#include <cstdint>

// When something ends, in server time. The server tells how many seconds are left; they become an EndTime at once, so that
// neither a pause of the device nor a slow frame makes anybody's countdown wrong.
class EndTime
{
public:
    EndTime() = default;                            // nothing runs
    static EndTime in(std::int64_t seconds);        // from now on; 0 or less: nothing runs

    bool isSet() const { return at != 0; }
    bool over() const { return isSet() && left() == 0; }
    bool running() const { return left() > 0; }
    std::int64_t left() const;                      // whole seconds, never below 0

private:
    std::int64_t at = 0;
};
