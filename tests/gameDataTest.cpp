/*
 * Feeds small tables written as strings to the game data reader and compares the rows, the log and
 * the lookups that result. A table has four header lines, namely title, mark, column names and
 * types, and its rows follow; lines end in CRLF, cells are parted by tabs and list entries by
 * bars. Linked columns hold text ids, which are resolved through the language texts that the
 * fixture sets.
 */
#include "config.h"
#include "engine/log.h"
#include "engine/services.h"
#include "temporaryFolder.h"
#include "vq/gameDataLoader.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"
#include "vq/tables/tableReader.h"

using namespace vq;

namespace {

// The strings start as "none" so that a field nobody wrote can be told from one that was set to
// empty.
struct SampleRow {
    std::int64_t sid = 0;
    std::string name = "none", link = "none";
    IntList numbers;
    std::vector<std::string> words, linkedWords;
    double share = 0;
};

}  // namespace

// A linked list is split after its text has been looked up: id 8 stands for "a|b" and yields two
// words.
template <> inline constexpr auto vq::columns<SampleRow> = std::tuple{
    column("sid", &SampleRow::sid),         column("name", &SampleRow::name),   linked("link", &SampleRow::link),
    column("numbers", &SampleRow::numbers), column("words", &SampleRow::words), linked("linkedWords", &SampleRow::linkedWords),
    column("share", &SampleRow::share)};

namespace {

std::vector<SampleRow> read(const std::string& columns, const std::string& types, const std::string& rows)
{
    return readRows<SampleRow>("title\r\n#\r\n" + columns + "\r\n" + types + "\r\n" + rows, "sample");
}

class TableFormat : public testing::Test
{
protected:
    TableFormat() { lang::setTexts({{7, "seven"}, {8, "a|b"}}); }
    // The texts are global, so they are emptied again for the tests that follow.
    ~TableFormat() override { lang::setTexts({}); }
};

}  // namespace

TEST_F(TableFormat, ReadsEveryTypeAndKeepsWhatCannotBeRead)
{
    // The first sid is 2^53 + 1, which a detour through double would round. In 1||x|3| the empty
    // entry and the x are skipped, leaving 1 and 3, and the blank line makes no row.
    const auto rows = read("sid\tname\tlink\tnumbers\twords\tlinkedWords\tshare", "INT\tString\tstring\tInts\tstrings\tSTRINGS\tint",
                           "9007199254740993\t a \t7\t1||x|3|\t|\t8\t2.5\r\n\r\nx\tb\tword\t|\ta|b\t7|8\t1\n2");
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[0].sid, 9007199254740993);
    EXPECT_EQ(rows[0].name, " a ");
    EXPECT_EQ(rows[0].link, "seven");
    EXPECT_EQ(rows[0].numbers, (IntList{1, 3}));
    EXPECT_TRUE(rows[0].words.empty());
    EXPECT_EQ(rows[0].linkedWords, (std::vector<std::string>{"a", "b"}));
    EXPECT_EQ(rows[0].share, 2.5);
    EXPECT_EQ(rows[1].sid, 0);                            // no number: the initial value
    EXPECT_EQ(rows[1].link, "");
    EXPECT_EQ(rows[1].words.size(), 2u);
    EXPECT_TRUE(rows[1].linkedWords.empty());             // two ids joined are no id
    EXPECT_EQ(rows[1].share, 0);                          // a lone LF stays in its cell
}

TEST_F(TableFormat, ShiftsRowsAndTypesAsItIsDocumented)
{
    // Empty cells are dropped and the rest move left: abc lands in name and link stays unset,
    // while the leading tab of the second row costs nothing.
    auto rows = read("sid\tname\tlink", "int\tstring\tstring", "5\t\tabc\r\n\t6\tx\t7\t");
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[0].name, "abc");
    EXPECT_EQ(rows[0].link, "none");
    EXPECT_EQ(rows[1].sid, 6);
    EXPECT_EQ(rows[1].link, "seven");

    // A column of unknown name but known type still uses up its cell, so nothing shifts.
    rows = read("sid\ttolbrix\tname", "int\tstring\tstring", "5\tremark\tabc");
    EXPECT_EQ(rows[0].name, "abc");

    rows = read("sid\tname\tlink", "int\tfloat\tstring", "5\tabc\t7");   // the unknown word is dropped
    EXPECT_EQ(rows[0].name, "abc");
    EXPECT_EQ(rows[0].link, "none");
}

TEST_F(TableFormat, ABrokenTableIsToldInOneLineWithItsPlace)
{
    std::vector<std::string> log;
    engine::setLogSink([&log](std::string_view line) { log.emplace_back(line); });
    const auto rows = read("sid\tname\tshare", "int\tstring\tint", "1\ta\nb\t2\r\n2\tc\toops\r\nx\td\t4\r\n");
    read("sid\tname", "int\tgizmo", "1\ta\r\n");
    // The sink refers to the local log and has to be taken off before that goes out of scope.
    engine::setLogSink({});
    EXPECT_EQ(rows.size(), 3u);
    EXPECT_EQ(rows.at(2).share, 4);
    EXPECT_THAT(log, testing::ElementsAre("sample: line 7, column share: \"oops\" is no number",
                                          "sample: game data type(gizmo) error"));
}

TEST_F(TableFormat, SurvivesFilesThatAreNone)
{
    EXPECT_TRUE(readRows<SampleRow>("", "empty").empty());
    // Without CRLF the whole text is a single line, so there are no rows.
    EXPECT_TRUE(readRows<SampleRow>("a\nb\nsid\nint\n1\n2\n", "unix ends").empty());
    EXPECT_TRUE(readRows<SampleRow>("\r\n\r\n\r\n\r\n", "bare").empty());
    EXPECT_TRUE(readRows<SampleRow>("a\r\nb\r\nsid", "short").empty());
    EXPECT_EQ(readRows<SampleRow>("a\r\nb\r\nsid\r\nstring\r\n1\r", "wrong type").at(0).sid, 0);
    // A number too large for 64 bits is capped at this value instead of wrapping.
    EXPECT_EQ(read("sid", "int", "99999999999999999999999").at(0).sid, 9200000000000000000);
}

TEST_F(TableFormat, LooksUpTheFirstRow)
{
    std::vector<GemRow> rows(4);
    const int sids[] = {5, 3, 5, 3};
    for (int i = 0; i < 4; ++i) rows[static_cast<std::size_t>(i)].sid = sids[i], rows[static_cast<std::size_t>(i)].level = i;
    const Table<GemRow> table("gem", rows);
    EXPECT_EQ(table.bySid(5)->level, 0);
    EXPECT_EQ(table.bySid(3)->level, 1);
    EXPECT_EQ(table.bySid(4), nullptr);
    // atLevel() goes by position counted from one, not by the level field: 4 finds the fourth row,
    // whose level is 3.
    EXPECT_EQ(table.atLevel(4)->level, 3);
    EXPECT_EQ(table.atLevel(0), nullptr);
    EXPECT_EQ(table.atLevel(5), nullptr);
    EXPECT_EQ(Table<GemRow>().bySid(0), nullptr);

    GameData data;
    data.gem = Table<GemRow>("gem", rows);
    std::vector<ItemRow> items(2);
    items[0].sid = 5;
    items[1].sid = 6;
    data.item = Table<ItemRow>("item", items);
    // Sid 5 exists in both tables and the gem wins; an sid found in neither still reports the kind
    // "item".
    EXPECT_EQ(data.getItemByID(5).kind, "gem");
    EXPECT_EQ(data.getItemByID(6).item, data.item.bySid(6));
    EXPECT_FALSE(data.getItemByID(7));
    EXPECT_EQ(data.getItemByID(7).kind, "item");
}

TEST_F(TableFormat, KeepsTheFirstTextOfAnId)
{
    // The first row for id 3 has no text and does not count, so "first" is kept. A row without a
    // numeric id is lost, and a lone LF stays in the text.
    const auto texts = gameDataLoader::readLanguage("t\r\n#\r\nid\tstr\r\nint\tstring\r\n3\r\n3\tfirst\r\n3\tsecond\r\nx\tlost\r\n4\ttwo\nlines");
    EXPECT_EQ(texts.size(), 2u);
    EXPECT_EQ(texts.at(3), "first");
    EXPECT_EQ(texts.at(4), "two\nlines");
}
