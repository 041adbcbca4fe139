#pragma once

#include <exception>
#include <functional>
#include <string>
#include <string_view>

namespace engine {

// One line of the log, for faults worth a look: a broken file, a missing picture. Tests read the lines through the sink.
void logLine(std::string_view line);
void setLogSink(std::function<void(std::string_view)> sink);  // none: standard error

// Runs what the platform calls: timers, touches, answers. An exception ends that call only, never the game; its text goes
// to the error handler. False: there was one.
void reportError(const std::string& text);
void setErrorHandler(std::function<void(const std::string& text)> handler);   // none: the log
template <class Function> bool guarded(Function&& function)
{
    try {
        function();
        return true;
    } catch (const std::exception& error) {
        reportError(error.what());
        return false;
    }
}

}  // namespace engine
