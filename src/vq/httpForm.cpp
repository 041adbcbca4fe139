/*
 * Writes a record as the form text of a request, and blots out secret fields in a copy of a
 * record. Each field goes through formValue, which picks its spelling, and is then escaped. No
 * state is kept between calls.
 */
#include "vq/httpForm.h"

#include "vq/common.h"

#include <fmt/format.h>

#include <algorithm>
#include <string_view>

namespace vq {
namespace {

constexpr std::string_view secrets[] = {"v_q_key", "pwd", "sign", "pay_token", "pfkey", "rytoken", "vh_refresh"};

// 12.0 travels as 12, at any depth.
Record withWholeNumbers(Record value)
{
    // 12.0 equals its whole part and becomes 12; 2.5 does not equal 2 and stays.
    if (value.is_number_float() && value == num(value)) return num(value);
    if (value.is_structured())
        for (Record& each : value) each = withWholeNumbers(std::move(each));
    return value;
}

std::string formValue(const Record& value)
{
    // Text goes as it is; dump would put quotes round it.
    if (value.is_string()) return value.get<std::string>();
    if (value.is_number_float()) {
        constexpr double largestShort = 4294967295;
        const double number = value.get<double>();
        // With 14 digits 1e15 would be written 1e+15; the fixed form keeps 1000000000000000.
        return number > largestShort ? fmt::format("{:.0f}", number) : fmt::format("{:.14g}", number);
    }
    // The replace handler keeps broken UTF-8 from throwing.
    return withWholeNumbers(value).dump(-1, ' ', false, Record::error_handler_t::replace);
}

}  // namespace

std::string formBody(const std::string& loginKey, const Record& fields)
{
    std::string body = loginKey.empty() ? "" : "v_q_key=" + common::strEscape(loginKey);
    for (const auto& [name, value] : fields.items()) {
        if (value.is_null()) continue;
        if (!body.empty()) body += '&';
        body += name;
        body += '=';
        body += common::strEscape(formValue(value));
    }
    return body;
}

Record withoutSecrets(Record record)
{
    for (auto& [name, value] : record.items()) {
        // In a list items() gives positions as names, so only the names of an object are compared.
        if (record.is_object() && std::ranges::find(secrets, name) != std::end(secrets)) value = "***";
        else if (value.is_structured()) value = withoutSecrets(std::move(value));
    }
    return record;
}

}  // namespace vq
