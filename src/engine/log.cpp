/*
 * Hands log lines and error texts to functions that can be replaced at run time; an error without
 * a handler becomes a log line.
 */
#include "engine/log.h"

#include <cstdio>

namespace engine {
namespace {

std::function<void(std::string_view)> sink;
std::function<void(const std::string&)> errorHandler;

}  // namespace

void logLine(std::string_view line)
{
    if (sink) {
        sink(line);
    } else {
        // A string_view needn't end in a zero byte, so its length is passed along.
        std::fprintf(stderr, "%.*s\n", static_cast<int>(line.size()), line.data());
    }
}

void setLogSink(std::function<void(std::string_view)> sink_)
{
    sink = std::move(sink_);
}

void reportError(const std::string& text)
{
    if (errorHandler) errorHandler(text);
    else logLine(text);
}

void setErrorHandler(std::function<void(const std::string& text)> handler)
{
    errorHandler = std::move(handler);
}

}  // namespace engine
