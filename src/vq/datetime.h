#pragma once

#include <cstdint>
#include <string>

namespace vq::datetime {

std::string strTime(double seconds);       // "1d 01:01:01", "01:00:00", "01:00", "00:59"
std::string strTime1(double seconds);      // the same, but from one day on whole days ("2d"), and nothing negative
std::string strTimeAgo(double seconds);

// Where the player is; `time` counts from 1970. Usually "2024-05-01 18:30:00"; other patterns as for strftime.
std::string strDate(std::int64_t time, const std::string& pattern = "%Y-%m-%d %H:%M:%S");

}  // namespace vq::datetime
