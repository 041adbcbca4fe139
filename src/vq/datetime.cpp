/*
 * Turns spans of seconds and points in time into text for the player. The duration functions round
 * through whole() and pick the layout by the largest unit reached, so their tests must run from
 * days down. strDate stands apart and uses the C library's local time.
 */
#include "vq/datetime.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <ctime>

namespace vq::datetime {
namespace {

constexpr std::int64_t minute = 60, hour = 60 * minute, day = 24 * hour;

// Rounds down, so 59.9 is 59; NaN and infinities give 0. The clamp keeps the cast in range, since
// converting a larger double is undefined.
std::int64_t whole(double seconds)
{
    return std::isfinite(seconds) ? static_cast<std::int64_t>(std::floor(std::clamp(seconds, -1e15, 1e15))) : 0;
}

}  // namespace

std::string strTime(double seconds)
{
    const std::int64_t s = whole(seconds);
    if (s >= day)
        return fmt::format("{}d {:02}:{:02}:{:02}", s / day, s % day / hour, s % hour / minute, s % minute);
    if (s >= hour) return fmt::format("{:02}:{:02}:{:02}", s / hour, s % hour / minute, s % minute);
    if (s >= minute) return fmt::format("{:02}:{:02}", s / minute, s % minute);
    return fmt::format("00:{:02}", s);
}

std::string strTime1(double seconds)
{
    const std::int64_t s = std::max<std::int64_t>(whole(seconds), 0);
    return s >= day ? fmt::format("{}d", s / day) : strTime(static_cast<double>(s));
}

std::string strTimeAgo(double seconds)
{
    // At least 1, so a moment just gone or still to come reads as one second ago.
    const std::int64_t s = std::max<std::int64_t>(whole(seconds), 1);
    if (s >= day) return fmt::format("{}天以前", s / day);
    if (s >= hour) return fmt::format("{}小时以前", s / hour);
    if (s >= minute) return fmt::format("{}分钟以前", s / minute);
    return fmt::format("{}秒以前", s);
}

std::string strDate(std::int64_t time, const std::string& pattern)
{
    const std::time_t moment = time;
    std::tm local{};
    if (!localtime_r(&moment, &local)) return {};
    char text[64];
    // strftime returns 0 when the text and its final zero need more than 64 bytes; the result is
    // then empty.
    return {text, std::strftime(text, sizeof text, pattern.c_str(), &local)};
}

}  // namespace vq::datetime
