/*
 * Reads loose JSON without throwing. The at functions find a field or a position and give a shared
 * null record when there is none; whole and asText then convert what was found or report that they
 * cannot, and the public readers put the caller's default in that place. Chains such as at(at(r,
 * "a"), 0) therefore need no checks in between.
 */
#include "vq/record.h"

#include "engine/jsonFile.h"

#include <fmt/format.h>

#include <charconv>
#include <cmath>
#include <limits>
#include <optional>

namespace vq {
namespace {

// at returns references to this or into the record it was given, so that record must outlive the
// result.
const Record nothing;

// Whole numbers come as 5, 5.0 or "5"; what does not fit 64 bits counts as no number.
std::optional<std::int64_t> whole(const Record& value)
{
    // This is 2^63, the first value too large. The largest int64 has no exact double, hence >=
    // above but < below, where -2^63 still fits.
    constexpr double limit = 9223372036854775808.0;
    auto fromReal = [](double real) -> std::optional<std::int64_t> {
        if (!std::isfinite(real) || real < -limit || real >= limit) return {};
        // Cuts off the fraction: 5.7 gives 5 and -5.7 gives -5.
        return static_cast<std::int64_t>(real);
    };
    // Asked first, because is_number_integer also holds for unsigned numbers and a large one would
    // turn negative.
    if (value.is_number_unsigned()) {
        const auto number = value.get<std::uint64_t>();
        if (number > static_cast<std::uint64_t>(std::numeric_limits<std::int64_t>::max())) return {};
        return static_cast<std::int64_t>(number);
    }
    if (value.is_number_integer()) return value.get<std::int64_t>();
    if (value.is_number_float()) return fromReal(value.get<double>());
    if (value.is_boolean()) return value.get<bool>() ? 1 : 0;
    if (!value.is_string()) return {};
    const auto& text = value.get_ref<const std::string&>();
    const char* end = text.data() + text.size();
    std::int64_t number = 0;
    // The whole text must be used up, so "12a" is no number. "5.0" stops at the point here and is
    // read as a real below. "9223372036854775808" overflows here, and fromReal then refuses it
    // too.
    if (auto [stop, error] = std::from_chars(text.data(), end, number); error == std::errc{} && stop == end) return number;
    double real = 0;
    if (auto [stop, error] = std::from_chars(text.data(), end, real); error == std::errc{} && stop == end) return fromReal(real);
    return {};
}

std::optional<std::string> asText(const Record& value)
{
    if (value.is_string()) return value.get<std::string>();
    if (value.is_number_float()) {
        // 5.0 becomes "5", while 2.5 differs from its whole part and is printed as it is.
        if (const auto number = whole(value); number && static_cast<double>(*number) == value.get<double>()) {
            return std::to_string(*number);
        }
        return fmt::format("{:.14g}", value.get<double>());
    }
    if (value.is_number() || value.is_boolean()) return value.dump();
    // Null, lists and objects have no text, so the caller's default applies.
    return {};
}

}  // namespace

bool has(const Record& record, std::string_view field)
{
    return !at(record, field).is_null();
}

const Record& at(const Record& record, std::string_view field)
{
    if (!record.is_object()) return nothing;
    const auto found = record.find(field);
    return found == record.end() ? nothing : *found;
}

const Record& at(const Record& list, std::size_t position)
{
    return list.is_array() && position < list.size() ? list[position] : nothing;
}

std::int64_t num(const Record& value)
{
    return whole(value).value_or(0);
}

std::int64_t num(const Record& record, std::string_view field, std::int64_t otherwise)
{
    return whole(at(record, field)).value_or(otherwise);
}

std::int64_t num(const Record& list, std::size_t position, std::int64_t otherwise)
{
    return whole(at(list, position)).value_or(otherwise);
}

double real(const Record& record, std::string_view field, double otherwise)
{
    const Record& value = at(record, field);
    // Unlike num, a boolean is no number here and gives the default.
    if (value.is_number()) return value.get<double>();
    if (!value.is_string()) return otherwise;
    const auto& text = value.get_ref<const std::string&>();
    double number = 0;
    const auto [stop, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // from_chars also accepts "inf" and "nan", which isfinite turns away.
    return error == std::errc{} && stop == text.data() + text.size() && std::isfinite(number) ? number : otherwise;
}

std::string text(const Record& value)
{
    return asText(value).value_or("");
}

std::string text(const Record& record, std::string_view field, std::string otherwise)
{
    return asText(at(record, field)).value_or(std::move(otherwise));
}

std::string text(const Record& list, std::size_t position, std::string otherwise)
{
    return asText(at(list, position)).value_or(std::move(otherwise));
}

Record parseRecord(std::string_view json)
{
    // Depth is checked before parsing. The result is the same discarded record that a failed parse
    // gives; it is no object or list, so the readers answer with their defaults.
    if (engine::nestsTooDeeply(json)) return Record(Record::value_t::discarded);
    return Record::parse(json, nullptr, false);
}

}  // namespace vq
