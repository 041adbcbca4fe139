#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace engine {

// One line of the log, for faults worth a look: a broken file, a missing picture. Tests read the lines through the sink.
void logLine(std::string_view line);
void setLogSink(std::function<void(std::string_view)> sink);  // none: standard error

}  // namespace engine
