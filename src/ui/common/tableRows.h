#pragma once

#include "engine/scrolling.h"
#include "engine/widgets.h"

#include <cstdint>
#include <string>
#include <vector>

struct TableCell {
    std::string text;
    std::string icon;                               // a file of the common folder, before the text
    bool loss = false;                              // in red

    TableCell(std::string text_, std::string icon_ = {}) : text(std::move(text_)), icon(std::move(icon_)) {}
    TableCell(const char* text_) : text(text_) {}
    TableCell(std::int64_t number) : text(std::to_string(number)) {}
    static TableCell taken(std::int64_t amount);    // 30 shows as a red -30
};

// Fills a list with tables: titles, headings, and striped rows that grow with their texts. They are as wide as
// the panels around the list.
class TableRows
{
public:
    using Cells = std::vector<TableCell>;
    struct Column {
        double share = 1;                           // of the width
        engine::Align align = engine::Align::centre;
    };

    explicit TableRows(engine::ListView& list);
    void setColumns(std::vector<Column> columns_) { columns = std::move(columns_); }   // for what follows; none: equal ones
    void title(const std::string& text);            // begins a section
    void heading(const Cells& cells);
    void row(const Cells& cells, bool current = false);
    void showCurrent();                             // scrolls to the first current row, with some rows above it

private:
    void add(const char* pattern, const Cells& cells, const std::vector<Column>& columns);

    engine::ListView& list;
    engine::Ref<engine::Node> patterns;
    std::vector<Column> columns;
    int rows = 0;                                   // of the section
    std::size_t current = 0;                        // its place in the list
};
