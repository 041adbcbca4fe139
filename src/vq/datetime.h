#pragma once

#include <cstdint>
#include <string>

namespace vq::datetime {

std::string strTime(double seconds);       // "1d 01:01:01", "01:00:00", "01:00", "00:59"
std::string strTime1(double seconds);      // the same, but from one day on whole days ("2d"), and nothing negative
std::string strTimeAgo(double seconds);
std::string strDate(std::int64_t time);    // "2024-05-01 18:30:00" where the player is; `time` counts from 1970

}  // namespace vq::datetime
