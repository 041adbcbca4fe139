#pragma once

#include <string>

namespace vq::datetime {

std::string strTime(double seconds);       // "1d 01:01:01", "01:00:00", "01:00", "00:59"
std::string strTime1(double seconds);      // the same, but from one day on whole days ("2d"), and nothing negative
std::string strTimeAgo(double seconds);

}  // namespace vq::datetime
