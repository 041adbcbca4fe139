/*
 * Helpers for text and numbers that stand alone and keep no state. The text functions walk through
 * UTF-8 with characterSize(), which tells from the first byte how far to step, so they do not cut
 * a character in two. Some count characters and others count width, where a character of several
 * bytes takes two columns. The number functions shorten amounts and format percentages for
 * display.
 */
#include "vq/common.h"

#include "vq/lang.h"

#include <fmt/format.h>

#include <cmath>
#include <numbers>

namespace vq::common {
namespace {

unsigned char byteAt(std::string_view text, std::size_t at)
{
    // Past the end it yields 0, so a character cut off at the end of the text is not read beyond
    // it.
    return at < text.size() ? static_cast<unsigned char>(text[at]) : 0;
}

int characterWidth(std::string_view text, std::size_t at)
{
    // Bytes from 192 on start a character of several bytes, which takes two columns.
    return byteAt(text, at) >= 192 ? 2 : 1;
}

// Writes one to three bytes, enough for codes up to 0xFFFF, the most that four hex digits can
// give. 0xE9 becomes C3 A9.
void appendUtf8(std::string& text, unsigned code)
{
    const auto tail = [&](unsigned shift) { text += static_cast<char>(0x80 | (code >> shift & 0x3F)); };
    if (code <= 0x7F) {
        text += static_cast<char>(code);
    } else if (code <= 0x7FF) {
        text += static_cast<char>(0xC0 | code >> 6);
        tail(0);
    } else {
        text += static_cast<char>(0xE0 | code >> 12);
        tail(6);
        tail(0);
    }
}

std::string inUnits(double number, double unit, char letter)
{
    std::string text = fmt::format("{:.1f}", number / unit);
    // There is exactly one decimal, so a final 0 can be dropped together with its point: 2000 in
    // thousands goes from 2.0 to 2K, while 1500 stays 1.5K.
    if (text.ends_with('0')) text.resize(text.size() - 2);
    return text + letter;
}

}  // namespace

std::size_t characterSize(std::string_view text, std::size_t at)
{
    const unsigned char lead = byteAt(text, at);
    const std::size_t size = lead >= 240 ? 4 : lead >= 224 ? 3 : lead >= 192 ? 2 : 1;
    // Shortened at the end of the text, so a step never passes it. at must not exceed the size, or
    // the subtraction would wrap around.
    return std::min(size, text.size() - at);
}

std::string utf8_to_unicode(std::string_view text)
{
    std::string result;
    // The longest result comes from plain ASCII, where one byte grows into six.
    result.reserve(text.size() * 6);
    for (std::size_t at = 0; at < text.size();) {
        const unsigned lead = byteAt(text, at);
        const auto tail = [&](std::size_t offset) { return byteAt(text, at + offset) & 0x3Fu; };
        const std::size_t size = characterSize(text, at);
        unsigned code = lead;
        // The marker bits are masked off and the rest joined: C3 A9 gives 3 << 6 | 0x29 = 0xE9.
        if (size == 2) code = (lead & 0x1F) << 6 | tail(1);
        else if (size == 3) code = (lead & 0x0F) << 12 | tail(1) << 6 | tail(2);
        else if (size == 4) code = 0xFFFD;                     // does not fit into four digits
        result += fmt::format("\\u{:04x}", code);
        at += size;
    }
    return result;
}

std::string unicode_to_utf8(std::string_view text)
{
    const auto digit = [](unsigned char letter) {
        if (letter >= '0' && letter <= '9') return letter - '0';
        // Setting this bit turns capital letters into small ones.
        letter |= 0x20;
        return letter >= 'a' && letter <= 'f' ? letter - 'a' + 10 : -1;
    };
    std::string result;
    for (std::size_t at = 0; at < text.size();) {
        int code = -1;
        // An escape needs all six characters and four valid digits; otherwise code stays or
        // becomes -1.
        if (text.substr(at, 2) == "\\u" && at + 6 <= text.size()) {
            code = 0;
            for (std::size_t i = 2; i < 6 && code >= 0; ++i) {
                const int value = digit(byteAt(text, at + i));
                code = value < 0 ? -1 : code * 16 + value;
            }
        }
        appendUtf8(result, code < 0 ? byteAt(text, at) : static_cast<unsigned>(code));
        // A valid escape is skipped as a whole. After a failed one only a single byte is passed,
        // so its remaining letters are read as ordinary text.
        at += code < 0 ? 1 : 6;
    }
    return result;
}

std::string strEscape(std::string_view text)
{
    std::string result;
    for (const char letter : text) {
        // Letters, digits and these four signs stay as they are, a space becomes a plus, and other
        // bytes become % with two hex digits: C3 A9 gives %C3%A9.
        const bool plain = (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z') ||
                           (letter >= '0' && letter <= '9') || std::string_view("._-*").find(letter) != std::string_view::npos;
        if (plain) result += letter;
        else if (letter == ' ') result += '+';
        else result += fmt::format("%{:02X}", static_cast<unsigned char>(letter));
    }
    return result;
}

// Counts characters from 1 and includes both ends: 2 to 4 of abcdef is bcd.
std::string stringSub(std::string_view text, int first, int last)
{
    // begin starts at the end of the text, so a first beyond the last character gives an empty
    // result.
    std::size_t begin = text.size(), at = 0;
    for (int character = 1; at < text.size() && character <= last; ++character) {
        if (character == std::max(first, 1)) begin = at;
        at += characterSize(text, at);
    }
    return begin < at ? std::string(text.substr(begin, at - begin)) : std::string();
}

std::string utf8_strSub(std::string_view text, int width)
{
    // Takes whole characters while they fit into the width. With a width of 4, one ASCII letter
    // and one wide character use 3, and another wide one is left out.
    std::size_t at = 0;
    while (at < text.size() && (width -= characterWidth(text, at)) >= 0) at += characterSize(text, at);
    return std::string(text.substr(0, at));
}

int getStrLength(std::string_view text)
{
    int count = 0;
    for (std::size_t at = 0; at < text.size(); at += characterSize(text, at)) ++count;
    return count;
}

int utf8_strLen(std::string_view text)
{
    int width = 0;
    for (std::size_t at = 0; at < text.size(); at += characterSize(text, at)) width += characterWidth(text, at);
    return width;
}

std::string omitString(const std::string& text, int count)
{
    // The limit counts characters, not width, and the appended text comes on top of it.
    return getStrLength(text) > count ? stringSub(text, 1, count) + lang::getStrByID(5536) : text;
}

double round(double number)
{
    // Halves go up, also below zero: 2.5 gives 3 and -2.5 gives -2.
    return number - std::floor(number) < 0.5 ? std::floor(number) : std::ceil(number);
}

bool band(std::int64_t a, std::int64_t b)
{
    // A zero or negative operand gives false, whatever its bits are.
    return a > 0 && b > 0 && (a & b) != 0;
}

// The angle in degrees from the x axis, negative for y above 0: (0, 1) gives -90 and (0, -1) gives
// 90. A vector of no length has no direction and gives 0.
double rotateAngle(double x, double y)
{
    const double length = std::hypot(x, y);
    if (length == 0) return 0;
    // Rounding can push the quotient slightly past 1, where acos would return NaN.
    const double angle = std::acos(std::clamp(x / length, -1.0, 1.0)) * 180 / std::numbers::pi;
    return y > 0 ? -angle : angle;
}

std::string changeNumUnit(double number)
{
    // The limits themselves stay in the smaller unit: 1000 is shown as 1000, and 1000000 as 1000K.
    if (number > 1e6) return inUnits(number, 1e6, 'M');
    if (number > 1e3) return inUnits(number, 1e3, 'K');
    return fmt::format("{:.14g}", number);
}

std::string changeNumUnit1(double number, double limit)
{
    return number > limit ? changeNumUnit(number) : fmt::format("{:.14g}", number);
}

std::string percentText(std::int64_t bonus, Plus plus)
{
    // The bonus is in hundredths of a percent, so 250 gives +2.5%. At 0 the plus appears only with
    // Plus::always; a minus comes from the number itself.
    const bool plusShown = plus == Plus::always ? bonus >= 0 : plus == Plus::aboveZero && bonus > 0;
    return fmt::format("{}{}%", plusShown ? "+" : "", static_cast<double>(bonus) / 100);
}

std::pair<std::string, std::string> splitString(std::string_view text, char separator)
{
    const std::size_t at = text.find(separator);
    // Only the first separator splits: a:b:c gives a and b:c. Without one, the whole text is the
    // first part and the second is empty.
    if (at == std::string_view::npos) return {std::string(text), {}};
    return {std::string(text.substr(0, at)), std::string(text.substr(at + 1))};
}

}  // namespace vq::common
