/*
 * Turns a printf-like pattern and a list of tagged values into a string. Both overloads of format
 * meet at formatArgs, which builds a Formatter for a single run. There run() copies plain text up
 * to the next percent sign, placeholder() parses from that sign on, and fill() converts one value
 * and appends it. The read position, the argument counter and the result are shared by these
 * steps, so a Formatter serves one pattern only. The value's kind is known at run time, so a
 * letter that does not suit it falls back to the value's plain text.
 */
#include "vq/text.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <optional>

namespace vq {

// A null, an array or an object matches no branch: the kind stays none and prints as empty text.
// The text is a view into the record's own string, so the record must outlive the argument.
void FormatArg::set(const Record& value)
{
    if (value.is_string()) {
        kind = Kind::text;
        text = value.get_ref<const std::string&>();
    } else if (value.is_number_float()) {
        kind = Kind::real;
        real = value.get<double>();
    } else if (value.is_number() || value.is_boolean()) {
        kind = Kind::whole;
        whole = value.is_boolean() ? value.get<bool>() : value.get<std::int64_t>();
    }
}

// One pass over a pattern.
class Formatter
{
public:
    Formatter(std::string_view pattern_, const FormatArg* args_, std::size_t count_)
        : pattern(pattern_), args(args_), count(count_)
    {
    }

    std::string run()
    {
        result.reserve(pattern.size() + 16 * count);
        while (at < pattern.size()) {
            // With no percent sign left, npos is clamped to the pattern's end, so the same append
            // copies the tail and the loop stops.
            const std::size_t percent = std::min(pattern.find('%', at), pattern.size());
            result.append(pattern, at, percent - at);
            at = percent;
            if (at < pattern.size()) placeholder();
        }
        // A member is not moved out implicitly; without std::move the whole result would be
        // copied.
        return std::move(result);
    }

private:
    struct Style {
        bool left = false, plus = false, zero = false;
        int width = 0;
        // Negative means none was given, which differs from 0: "%.0f" rounds to a whole number,
        // "%f" shows six decimals.
        int precision = -1;
    };

    // An empty run counts as 0. The cap at each step keeps a long run from overflowing, yet all
    // its digits are consumed.
    int digits()
    {
        int value = 0;
        for (; at < pattern.size() && pattern[at] >= '0' && pattern[at] <= '9'; ++at)
            value = std::min(value * 10 + (pattern[at] - '0'), 1000);
        return value;
    }

    // For "%2$05d" this reads position 2, flag 0, width 5 and letter d, so args[1] is used, and 42
    // comes out as 00042.
    void placeholder()
    {
        const std::size_t begin = at++;
        Style style;
        std::size_t position = 0;                              // 0: the next one
        const std::size_t afterPercent = at;
        // The number may be a width instead: in "%5d" no dollar sign follows, so reading returns
        // to just behind the percent sign and the digits are read again, a leading zero then as a
        // flag.
        if (const int number = digits(); number > 0 && at < pattern.size() && pattern[at] == '$') {
            position = static_cast<std::size_t>(number);
            ++at;
        } else {
            at = afterPercent;
        }
        for (; at < pattern.size(); ++at) {
            if (pattern[at] == '-') style.left = true;
            else if (pattern[at] == '+') style.plus = true;
            else if (pattern[at] == '0') style.zero = true;
            else if (pattern[at] != '#') break;
        }
        constexpr int widest = 200;                            // patterns come from outside
        style.width = std::min(digits(), widest);
        // A dot without digits means precision 0, since digits() gives 0 for an empty run.
        if (at < pattern.size() && pattern[at] == '.') {
            ++at;
            style.precision = std::min(digits(), widest);
        }
        while (at < pattern.size() && (pattern[at] == 'l' || pattern[at] == 'h')) ++at;
        const char letter = at < pattern.size() ? pattern[at] : '\0';
        if (letter == '%') {
            ++at;
            result += '%';
        } else if (letter != '\0' && std::string_view("sdiuxXfFgGeEc").find(letter) != std::string_view::npos) {
            ++at;
            // An explicit position leaves the counter alone: in "%2$s %s" the second placeholder
            // takes the first argument.
            const std::size_t index = position ? position - 1 : next++;
            if (index < count) fill(letter, style, args[index]);
        } else {
            result.append(pattern, begin, 1);                  // a plain percent sign, as in "50% more"
            // Whatever was parsed as flags or width is given back, and run() copies it as text.
            at = begin + 1;
        }
    }

    // A text counts only if it is a number to its last character: "12" gives 12, "12 pcs" and an
    // empty text give nothing.
    static std::optional<double> numberOf(const FormatArg& arg)
    {
        using Kind = FormatArg::Kind;
        if (arg.kind == Kind::whole) return static_cast<double>(arg.whole);
        if (arg.kind == Kind::real) return arg.real;
        double value = 0;
        const char* const end = arg.text.data() + arg.text.size();
        const auto read = std::from_chars(arg.text.data(), end, value);
        return arg.kind == Kind::text && read.ec == std::errc() && read.ptr == end ? std::optional(value) : std::nullopt;
    }

    // Text is tried as an integer first, which keeps digits a double would round away. "3.7" fails
    // there, passes through numberOf() and is cut to 3.
    static std::optional<std::int64_t> wholeOf(const FormatArg& arg)
    {
        if (arg.kind == FormatArg::Kind::whole) return arg.whole;
        if (arg.kind == FormatArg::Kind::text) {
            std::int64_t value = 0;
            const char* const end = arg.text.data() + arg.text.size();
            const auto read = std::from_chars(arg.text.data(), end, value);
            if (read.ec == std::errc() && read.ptr == end) return value;
        }
        const std::optional<double> number = numberOf(arg);
        // Converting a double outside the range of int64 is undefined; 9e18 lies just below its
        // limit of about 9.22e18.
        if (!number || !std::isfinite(*number) || std::fabs(*number) > 9e18) return std::nullopt;
        return static_cast<std::int64_t>(*number);
    }

    static std::string plain(const FormatArg& arg)
    {
        if (arg.kind == FormatArg::Kind::whole) return std::to_string(arg.whole);
        if (arg.kind == FormatArg::Kind::real) return fmt::format("{:.14g}", arg.real);
        return std::string(arg.text);
    }

    // For "%+06.1f" and 3.14159 the text grows from 3.1 to +3.1 and then, two short of the width,
    // to +003.1.
    void fill(char letter, const Style& style, const FormatArg& arg)
    {
        std::string text;
        bool isNumber = false;
        if (std::string_view("diuxX").find(letter) != std::string_view::npos) {
            if (const std::optional<std::int64_t> value = wholeOf(arg)) {
                isNumber = true;
                text = letter == 'x' ? fmt::format("{:x}", *value) : letter == 'X' ? fmt::format("{:X}", *value)
                                                                                    : std::to_string(*value);
                const std::size_t sign = text[0] == '-' ? 1 : 0;
                // Precision is the least number of digits, and the sign is not one of them: "%.3d"
                // turns -7 into -007.
                const std::size_t wanted = static_cast<std::size_t>(std::max(style.precision, 0)) + sign;
                if (text.size() < wanted) text.insert(sign, wanted - text.size(), '0');
            }
        } else if (letter != 's' && letter != 'c') {
            if (const std::optional<double> value = numberOf(arg); value && std::isfinite(*value)) {
                isNumber = true;
                const int precision = style.precision < 0 ? 6 : style.precision;
                text = letter == 'g' || letter == 'G'   ? fmt::format("{:.{}g}", *value, precision)
                       : letter == 'e' || letter == 'E' ? fmt::format("{:.{}e}", *value, precision)
                                                        : fmt::format("{:.{}f}", *value, precision);
            }
        }
        // Texts that are no number, infinities and NaN arrive here too. They get no plus sign and
        // are padded with spaces even under the zero flag.
        if (!isNumber) {
            text = plain(arg);
            if (letter == 's' && style.precision >= 0) cut(text, static_cast<std::size_t>(style.precision));
        } else if (text[0] != '-' && style.plus) {
            text.insert(0, 1, '+');
        }
        // The width counts bytes, so a two-byte letter fills two places.
        const std::size_t width = static_cast<std::size_t>(style.width);
        if (text.size() < width) {
            const std::size_t missing = width - text.size();
            if (style.left) text.append(missing, ' ');
            else if (style.zero && isNumber) text.insert(text[0] == '-' || text[0] == '+' ? 1 : 0, missing, '0');
            else text.insert(0, missing, ' ');
        }
        result += text;
    }

    static void cut(std::string& text, std::size_t bytes)      // never inside a character
    {
        // text[bytes] is the first byte to be dropped. While it continues a UTF-8 character the
        // cut moves back: a three-byte "aé" cut to 2 becomes "a".
        if (bytes >= text.size()) return;
        while (bytes > 0 && (static_cast<unsigned char>(text[bytes]) & 0xC0) == 0x80) --bytes;
        text.resize(bytes);
    }

    std::string_view pattern;
    const FormatArg* args;
    std::size_t count;
    std::size_t at = 0, next = 0;
    std::string result;
};

std::string formatArgs(std::string_view pattern, const FormatArg* args, std::size_t count)
{
    return Formatter(pattern, args, count).run();
}

std::string format(std::string_view pattern, const std::vector<Record>& args)
{
    // The list holds views into the records of `args`, which outlive this call.
    const std::vector<FormatArg> list(args.begin(), args.end());
    return formatArgs(pattern, list.data(), list.size());
}

}  // namespace vq
