/*
 * Splits the text of a tab-separated table into rows of cells and turns single cells into numbers,
 * lists and texts. `readRows` builds a `TabFile`, whose constructor consumes the header, then
 * calls `nextRow` until it returns false and hands each cell to the converters below. Lines and
 * cells are views into the caller's text, which must outlive the reader. Faults gather in one
 * string that the destructor logs.
 */
#include "vq/tables/tableReader.h"

#include "engine/log.h"
#include "vq/lang.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstring>
#include <limits>
#include <utility>

namespace vq {
namespace {

// Returns `end` when the byte is absent, so callers treat the end of the text like a separator.
// The empty range is tested first because an empty view may hold a null pointer, which `memchr`
// must not get.
const char* findByte(const char* from, const char* end, char byte)
{
    const void* found = from == end ? nullptr : std::memchr(from, byte, static_cast<std::size_t>(end - from));
    return found ? static_cast<const char*>(found) : end;
}

// Calls `take` for every piece that is not empty.
template <class Take> void split(std::string_view text, char separator, Take&& take)
{
    const char* from = text.data();
    const char* const end = from + text.size();
    while (from != end) {
        const char* const to = findByte(from, end, separator);
        if (to != from) take(std::string_view(from, static_cast<std::size_t>(to - from)));
        from = to == end ? end : to + 1;
    }
}

CellType typeOf(std::string_view word)
{
    std::string lower(word);
    for (char& letter : lower)
        if (letter >= 'A' && letter <= 'Z') letter = static_cast<char>(letter - 'A' + 'a');
    if (lower == "int") return CellType::number;
    if (lower == "string") return CellType::text;
    if (lower == "ints") return CellType::numbers;
    if (lower == "strings") return CellType::texts;
    return CellType::none;
}

}  // namespace

// The first two lines are skipped; the third holds the column names, the fourth their types. A
// column left without a type stays `none`.
TabFile::TabFile(std::string_view text, std::string_view fileName_) : whole(text), rest(text), fileName(fileName_)
{
    std::string_view line;
    nextLine(line);
    nextLine(line);
    std::string_view names, types;
    nextLine(names);
    nextLine(types);
    split(names, '\t', [this](std::string_view name) { fileColumns.push_back({name}); });
    std::size_t column = 0;
    split(types, '\t', [&](std::string_view word) {
        const CellType type = typeOf(word);
        if (type == CellType::none) complain("game data type(" + std::string(word) + ") error");
        else if (column < fileColumns.size()) fileColumns[column++].type = type;
    });
    // With type `none` a column fits no member, and `readRows` passes over it without a complaint.
    for (FileColumn& remark : fileColumns)
        if (remark.name == "tolbrix") remark.type = CellType::none;
}

TabFile::~TabFile()
{
    if (!faults.empty()) engine::logLine(std::string(fileName) + ": " + faults);
}

void TabFile::complain(std::string_view fault)
{
    if (!faults.empty()) faults += ", ";
    faults += fault;
}

// Reports the first bad cell of the whole file, not of each row. `cell` must point into `whole`,
// since the line number comes from counting the newlines before it.
void TabFile::complainOnce(std::size_t column, std::string_view cell)
{
    if (std::exchange(hasBadCell, true)) return;
    const auto line = std::count(whole.data(), cell.data(), '\n') + 1;   // as an editor counts
    complain("line " + std::to_string(line) + ", column " + std::string(fileColumns[column].name) + ": \"" +
             std::string(cell.substr(0, 40)) + "\" is no number");
}

bool TabFile::nextLine(std::string_view& line)
{
    if (rest.empty()) {
        line = {};
        return false;
    }
    const char* const begin = rest.data();
    const char* const end = begin + rest.size();
    // A line ends at "\r\n" only; a lone '\r' stays in it, so "a\rb\r\n" gives "a\rb".
    const char* to = findByte(begin, end, '\r');
    while (to != end && (to + 1 == end || to[1] != '\n')) to = findByte(to + 1, end, '\r');
    line = rest.substr(0, static_cast<std::size_t>(to - begin));
    rest.remove_prefix(to == end ? rest.size() : line.size() + 2);
    return true;
}

bool TabFile::nextRow(std::vector<std::string_view>& cells)
{
    std::string_view line;
    do {
        if (!nextLine(line)) return false;
    } while (line.empty());
    cells.clear();
    // Empty cells are dropped, not kept as blanks: "7\t\t9" yields two cells, and 9 lands in
    // column 1. A file has to fill each cell with something.
    split(line, '\t', [&cells](std::string_view cell) { cells.push_back(cell); });
    return true;
}

// An upper bound for reserving memory: blank lines and lone '\r' count too. "a\r\n" gives 2 for
// one row.
std::size_t TabFile::rowsLeft() const
{
    std::size_t lines = rest.empty() ? 0 : 1;
    const char* const end = rest.data() + rest.size();
    for (const char* at = findByte(rest.data(), end, '\r'); at != end; at = findByte(at + 1, end, '\r')) ++lines;
    return lines;
}

bool readNumber(std::string_view cell, double& value)
{
    while (!cell.empty() && cell.front() == ' ') cell.remove_prefix(1);
    while (!cell.empty() && cell.back() == ' ') cell.remove_suffix(1);
    // `from_chars` refuses a leading plus, so it is cut off; "+-5" keeps it and fails.
    if (cell.size() > 1 && cell.front() == '+' && cell[1] != '-') cell.remove_prefix(1);
    double read = 0;
    const auto [end, error] = std::from_chars(cell.data(), cell.data() + cell.size(), read);
    if (error != std::errc() || end != cell.data() + cell.size() || !std::isfinite(read)) return false;
    value = read;
    return true;
}

// Whole numbers are parsed directly because a double is inexact above 2^53. Other forms go through
// double: "2.7" gives 2, "1e3" gives 1000.
bool readNumber(std::string_view cell, std::int64_t& value)
{
    std::int64_t read = 0;
    const auto [end, error] = std::from_chars(cell.data(), cell.data() + cell.size(), read);
    if (error == std::errc() && end == cell.data() + cell.size()) {
        value = read;
        return true;
    }
    double number = 0;
    if (!readNumber(cell, number)) return false;
    // Just inside the 64-bit range, as casting a double beyond it is undefined.
    constexpr double limit = 9.2e18;
    value = static_cast<std::int64_t>(number < -limit ? -limit : number > limit ? limit : number);
    return true;
}

bool readNumber(std::string_view cell, int& value)
{
    std::int64_t read = 0;
    if (!readNumber(cell, read)) return false;
    using Limits = std::numeric_limits<int>;
    // Clamps instead of wrapping: 3000000000 becomes 2147483647.
    value = static_cast<int>(read < Limits::min() ? Limits::min() : read > Limits::max() ? Limits::max() : read);
    return true;
}

// Unreadable pieces are left out silently, so "1|x|3" gives {1, 3} and later values move forward.
IntList readNumbers(std::string_view cell)
{
    IntList result;
    split(cell, '|', [&result](std::string_view piece) {
        std::int64_t number = 0;
        if (readNumber(piece, number)) result.push_back(number);
    });
    return result;
}

std::vector<std::string> readTexts(std::string_view cell)
{
    std::vector<std::string> result;
    split(cell, '|', [&result](std::string_view piece) { result.emplace_back(piece); });
    return result;
}

std::string linkedText(std::string_view cell)
{
    std::int64_t id = 0;
    return readNumber(cell, id) ? lang::getStrByID(id) : std::string();
}

}  // namespace vq
