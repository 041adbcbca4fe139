#pragma once

#include "vq/record.h"

#include <concepts>
#include <string>
#include <string_view>
#include <vector>

namespace vq {

// One value for a placeholder. Lives only as long as the call it is written in.
class FormatArg
{
public:
    template <std::integral T> FormatArg(T value) : kind(Kind::whole), whole(static_cast<std::int64_t>(value)) {}
    template <std::floating_point T> FormatArg(T value) : kind(Kind::real), real(value) {}
    FormatArg(const char* value) : kind(Kind::text), text(value ? value : "") {}
    FormatArg(std::string_view value) : kind(Kind::text), text(value) {}
    FormatArg(const std::string& value) : kind(Kind::text), text(value) {}
    template <std::same_as<Record> T> FormatArg(const T& value) { set(value); }

private:
    friend class Formatter;
    enum class Kind { none, whole, real, text };
    void set(const Record& value);

    Kind kind = Kind::none;
    std::int64_t whole = 0;
    double real = 0;
    std::string_view text;
};

std::string formatArgs(std::string_view pattern, const FormatArg* args, std::size_t count);

// Fills the placeholders of a text from the tables or the server: %s %d %02d %0.1f %x %% and, for another order of words,
// %2$s. Never fails: a missing value leaves nothing in its place, an extra one is ignored, a text for %d stands as it is.
template <class... Args> std::string format(std::string_view pattern, const Args&... args)
{
    const FormatArg list[sizeof...(Args) + 1] = {FormatArg(args)..., FormatArg("")};
    return formatArgs(pattern, list, sizeof...(Args));
}
std::string format(std::string_view pattern, const std::vector<Record>& args);

}  // namespace vq
