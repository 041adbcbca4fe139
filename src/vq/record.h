#pragma once

#include <nlohmann/json.hpp>

#include <cstdint>
#include <string>
#include <string_view>

// What the server sends is JSON and loose: numbers as text, short lists, absent fields. These readers never throw; they
// give the default for what is absent or of another kind. Positions count from 0.
using Record = nlohmann::json;

namespace vq {

bool has(const Record& record, std::string_view field);                       // present and not null
const Record& at(const Record& record, std::string_view field);               // absent: a null record
const Record& at(const Record& list, std::size_t position);
std::int64_t num(const Record& value);                                         // 5, 5.0, "5"; else 0
std::int64_t num(const Record& record, std::string_view field, std::int64_t otherwise = 0);
std::int64_t num(const Record& list, std::size_t position, std::int64_t otherwise = 0);
double real(const Record& record, std::string_view field, double otherwise = 0);
std::string text(const Record& value);                                         // numbers become text
std::string text(const Record& record, std::string_view field, std::string otherwise = {});
std::string text(const Record& list, std::size_t position, std::string otherwise = {});
Record parseRecord(std::string_view json);                                     // unreadable: a discarded record
template <class T = std::int64_t> std::vector<T> numbers(const Record& list)   // not a list: empty
{
    std::vector<T> result;
    if (list.is_array())
        for (const Record& value : list) result.push_back(static_cast<T>(num(value)));
    return result;
}

}  // namespace vq
