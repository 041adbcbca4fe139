#pragma once

#include "vq/tables/cells.h"

#include <optional>
#include <tuple>
#include <type_traits>

// Fills row structs from the text of a data file in one pass. The format is described in gameDataLoader.h.
namespace vq {

template <class Row, class Member>
struct Column {
    std::string_view name;
    Member Row::*member;
    bool linked;
};
template <class Row, class Member>
constexpr Column<Row, Member> column(std::string_view name, Member Row::*member) { return {name, member, false}; }
template <class Row>
constexpr Column<Row, std::string> linked(std::string_view name, std::string Row::*member) { return {name, member, true}; }
template <class Row>
constexpr Column<Row, std::vector<std::string>> linked(std::string_view name, std::vector<std::string> Row::*member)
{
    return {name, member, true};
}

template <class Row> inline constexpr auto columns = std::tuple{};   // each row type binds its columns here

enum class CellType { none, number, text, numbers, texts };

// Walks over the rows of a file. Whatever is odd about it is told in one log line.
class TabFile
{
public:
    TabFile(std::string_view text, std::string_view fileName);
    ~TabFile();

    struct FileColumn {
        std::string_view name;
        CellType type = CellType::none;
    };
    const std::vector<FileColumn>& columns() const { return fileColumns; }
    bool nextRow(std::vector<std::string_view>& cells);   // false at the end
    std::size_t rowsLeft() const;                         // at most
    void complain(std::string_view fault);
    void complainOnce(std::size_t column, std::string_view cell);   // of a cell in the present row that can't be read

private:
    bool nextLine(std::string_view& line);

    std::string_view whole, rest;
    std::string_view fileName;
    std::vector<FileColumn> fileColumns;
    std::string faults;
    bool hasBadCell = false;
};

// --- a cell as a member's value; false: it gives none
bool readNumber(std::string_view cell, double& value);
bool readNumber(std::string_view cell, std::int64_t& value);      // fractions are cut off
bool readNumber(std::string_view cell, int& value);
IntList readNumbers(std::string_view cell);
std::vector<std::string> readTexts(std::string_view cell);
std::string linkedText(std::string_view cell);                    // not a number, or an id without text: empty

template <class Member> inline constexpr bool isOptional = false;
template <class Value> inline constexpr bool isOptional<std::optional<Value>> = true;

template <class Member> constexpr bool fits(CellType type)
{
    if constexpr (isOptional<Member>) return fits<typename Member::value_type>(type);
    else if constexpr (std::is_same_v<Member, std::string>) return type == CellType::text;
    else if constexpr (std::is_same_v<Member, IntList>) return type == CellType::numbers;
    else if constexpr (std::is_same_v<Member, std::vector<std::string>>) return type == CellType::texts;
    else return type == CellType::number;
}

// Returns false when the cell is no number where one is wanted.
inline bool store(std::string& member, std::string_view cell, bool isLink)
{
    if (isLink) member = linkedText(cell);
    else member = cell;
    return true;
}
inline bool store(IntList& member, std::string_view cell, bool)
{
    member = readNumbers(cell);
    return true;
}
inline bool store(std::vector<std::string>& member, std::string_view cell, bool isLink)
{
    member = isLink ? readTexts(linkedText(cell)) : readTexts(cell);
    return true;
}
template <class Number> requires std::is_arithmetic_v<Number>
bool store(Number& member, std::string_view cell, bool)
{
    return readNumber(cell, member);
}

inline bool store(std::optional<std::string>& member, std::string_view cell, bool)
{
    member = cell;
    return true;
}
inline bool store(std::optional<std::int64_t>& member, std::string_view cell, bool)
{
    std::int64_t number = 0;
    if (!readNumber(cell, number)) return false;
    member = number;
    return true;
}

template <class Row> std::vector<Row> readRows(std::string_view text, std::string_view fileName)
{
    static_assert(!std::is_same_v<decltype(columns<Row>), const std::tuple<>>, "include vq/tables/columns.h");
    using Setter = bool (*)(Row&, std::string_view);
    TabFile file(text, fileName);

    std::vector<Setter> setters;                          // by column of the file; nullptr: nothing wants it
    for (const TabFile::FileColumn& wanted : file.columns()) {
        Setter setter = nullptr;
        const auto offer = [&]<std::size_t i>(std::integral_constant<std::size_t, i>) {
            static constexpr auto& bound = std::get<i>(columns<Row>);
            using Member = std::remove_reference_t<decltype(std::declval<Row&>().*bound.member)>;
            if (setter || bound.name != wanted.name) return;
            if (fits<Member>(wanted.type))
                setter = [](Row& row, std::string_view cell) { return store(row.*(bound.member), cell, bound.linked); };
            else if (wanted.type != CellType::none) file.complain("unexpected type of column " + std::string(wanted.name));
        };
        [&]<std::size_t... i>(std::index_sequence<i...>) {
            (offer(std::integral_constant<std::size_t, i>()), ...);
        }(std::make_index_sequence<std::tuple_size_v<std::remove_cvref_t<decltype(columns<Row>)>>>());
        setters.push_back(setter);
    }

    std::vector<Row> rows;
    rows.reserve(file.rowsLeft());
    std::vector<std::string_view> cells;
    while (file.nextRow(cells)) {
        Row& row = rows.emplace_back();
        for (std::size_t i = 0; i < cells.size() && i < setters.size(); ++i)
            if (setters[i] && !setters[i](row, cells[i])) file.complainOnce(i, cells[i]);
    }
    return rows;
}

}  // namespace vq
