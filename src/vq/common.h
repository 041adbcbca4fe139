#pragma once

#include <algorithm>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

// Small pure functions on texts and numbers. Texts are UTF-8; a wide character (every one beyond ASCII) takes two columns.
namespace vq::common {

std::string utf8_to_unicode(std::string_view text);             // every character as \u4e2d
std::string unicode_to_utf8(std::string_view text);
std::string strEscape(std::string_view text);                   // form encoding
std::string stringSub(std::string_view text, int first, int last);   // characters first to last, from 1
std::string utf8_strSub(std::string_view text, int width);      // the longest start that fits
std::size_t characterSize(std::string_view text, std::size_t at);   // bytes of the character there; never beyond the end
int getStrLength(std::string_view text);                        // characters
int utf8_strLen(std::string_view text);                         // columns
std::string omitString(const std::string& text, int count);     // at most `count` characters, then an ellipsis

double round(double number);                                    // halves upward
bool band(std::int64_t a, std::int64_t b);                      // both share a set bit; a negative number has none
double rotateAngle(double x, double y);                         // turns a picture drawn along +x, in degrees clockwise
std::string changeNumUnit(double number);                       // 1500: "1.5K"; up to 1000 in full
std::string changeNumUnit1(double number, double limit);        // in full up to `limit`

// A bonus as the tables count it, in 1/10000: 250 is "+2.5%".
enum class Plus { never, aboveZero, always };
std::string percentText(std::int64_t bonus, Plus plus = Plus::aboveZero);

std::pair<std::string, std::string> splitString(std::string_view text, char separator);   // at the first one

// The smallest (largest) value of a list and its position from 0; of equal ones the first. Nothing for an empty list.
template <class List> auto getMinNumber(const List& list)
{
    using Found = std::pair<typename List::value_type, std::size_t>;
    const auto found = std::min_element(list.begin(), list.end());
    return found == list.end() ? std::optional<Found>()
                               : std::optional<Found>({*found, static_cast<std::size_t>(found - list.begin())});
}
template <class List> auto getMaxNumber(const List& list)
{
    using Found = std::pair<typename List::value_type, std::size_t>;
    const auto found = std::max_element(list.begin(), list.end());
    return found == list.end() ? std::optional<Found>()
                               : std::optional<Found>({*found, static_cast<std::size_t>(found - list.begin())});
}

}  // namespace vq::common
