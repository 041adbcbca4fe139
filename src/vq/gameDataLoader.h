#pragma once

#include "vq/gameData.h"

#include <string>
#include <string_view>
#include <unordered_map>

// Data files. Lines end with CR LF (a lone LF belongs to its cell); the first two are for the reader, line 3 names the
// columns, line 4 gives their types, rows follow. Cells are separated by TAB, and two TABs in a row make no cell: what
// follows moves to the left. Types: int (any number), string, ints and strings (lists, elements separated by "|").
// The column `tolbrix` is a remark. Linked columns hold a language id and are read as its text.
namespace vq::gameDataLoader {

using LanguageMap = std::unordered_map<std::int64_t, std::string>;

void loadLanguage();                                            // the texts of the current language
GameData loadData();                                            // the texts, then every table
Table<ServerListRow> loadServerList(std::string_view platform);
Table<ServerMapRow> loadServerMap(std::string_view platform);
LanguageMap readLanguage(std::string_view fileText);            // the first text of an id wins

// The same reader for a text at hand. `key` is the file's name without folder and ending; it decides on linked columns.
template <class Row> Table<Row> readTable(std::string_view fileText, const std::string& name, std::string_view key);

}  // namespace vq::gameDataLoader
