#pragma once

#include "vq/gameData.h"

#include <string>
#include <string_view>
#include <unordered_map>

// Data files. Lines end with CR LF (a lone LF belongs to its cell); the first two are for the reader, line 3 names the
// columns, line 4 gives their types, rows follow. Cells are separated by TAB, and two TABs in a row make no cell: what
// follows moves to the left. Types: int (any number), string, ints and strings (lists, elements separated by "|"); an
// unknown type word is dropped, and the later columns take the words after it. The column `tolbrix` is a remark.
namespace vq::gameDataLoader {

void loadLanguage();                                            // the texts of the current language
GameData loadData();                                            // the texts, then every table
Table<ServerListRow> loadServerList(std::string_view platform);   // a missing file: an empty table
Table<ServerMapRow> loadServerMap(std::string_view platform);
std::unordered_map<std::int64_t, std::string> readLanguage(std::string_view fileText, std::string_view file = "language");
                                                                // the first text of an id wins

}  // namespace vq::gameDataLoader
