/*
 * Checks, in a temporary folder, which of several folders a file is read from, and that settings
 * cope with broken files and a failed write. The folders and the log sink outlast a single test,
 * so the fixture sets the folders up each time and puts everything back afterwards.
 */
#include "engine/log.h"
#include "engine/services.h"
#include "temporaryFolder.h"

#include <csignal>
#include <sys/resource.h>

namespace fs = std::filesystem;
using namespace engine;

namespace {

class Files : public testing::Test
{
protected:
    Files()
    {
        setResourceFolder(folder.file("own") + ":" + folder.file("shipped"));
        setUpdateFolder(folder.file("update"));
    }
    ~Files() override
    {
        setResourceFolder(RESOURCE_FOLDER);
        setUpdateFolder({});
        setLogSink({});
    }
    TemporaryFolder folder;
};

}  // namespace

TEST_F(Files, UpdatedFilesWinAndNamesStayInside)
{
    writeFileSafely(folder.file("secret"), "s");
    writeFileSafely(folder.file("shipped/data/a.tab"), "old a");
    writeFileSafely(folder.file("shipped/data/b.tab"), "old b");
    writeFileSafely(folder.file("update/data/a.tab"), "new a");
    writeFileSafely(folder.file("shipped/data/d.tab"), "shipped d");
    writeFileSafely(folder.file("own/data/a.tab"), "own a");
    writeFileSafely(folder.file("own/data/d.tab"), "own d");
    // A name is looked for in the update folder first, then in the resource folders from left to
    // right. ../secret would lead from own to a file that exists, so it is the name that is
    // refused and not a file that is missing.
    EXPECT_EQ(readFile("data/a.tab"), "new a");
    EXPECT_EQ(readFile("data/d.tab"), "own d");
    EXPECT_EQ(readFile("data/b.tab"), "old b");
    for (const std::string name : {"", "data", "data/c.tab", "../secret", "data/../../secret"})
        EXPECT_FALSE(readFile(name)) << name;
    EXPECT_FALSE(readFile(folder.file("secret")));
}

TEST_F(Files, SettingsLastAndABrokenFileCountsAsEmpty)
{
    const std::string file = folder.file("settings.json");
    Settings first(file);
    first.set("name", "Ирина \"I\"");
    // This is 2^53 + 1, which a double cannot hold, so it comes back exact only if whole numbers
    // are kept as integers.
    first.set("server", 9007199254740993);
    first.set("gone", 1);
    first.remove("gone");
    ASSERT_TRUE(first.flush());
    const Settings second(file);
    EXPECT_EQ(second.text("name"), "Ирина \"I\"");
    EXPECT_EQ(second.number("server"), 9007199254740993);
    EXPECT_FALSE(second.number("name"));
    EXPECT_FALSE(second.text("gone"));

    std::vector<std::string> lines;
    setLogSink([&](std::string_view line) { lines.emplace_back(line); });
    // Brackets nested 100,000 deep must end in a log line and not exhaust the stack.
    const std::string deep = "{\"a\": " + std::string(100'000, '[') + std::string(100'000, ']') + "}";
    const std::pair<std::string, const char*> broken[] = {{R"({"name": "Ir)", ":1:"}, {R"({"name": 1e999})", "1e999"}, {deep, "deep"}};
    for (const auto& [text, told] : broken) {
        lines.clear();
        writeFileSafely(file, text);
        EXPECT_FALSE(Settings(file).text("name"));
        ASSERT_EQ(lines.size(), 1u);
        EXPECT_THAT(lines[0], testing::AllOf(testing::HasSubstr(file), testing::HasSubstr(told)));
    }
}

TEST_F(Files, AFailedWriteLeavesTheOldFileAndNothingElse)
{
    const std::string file = folder.file("saves/settings.json");
    Settings settings(file);
    settings.set("name", "old");
    ASSERT_TRUE(settings.flush());
    // the disk is full half way
    settings.set("name", std::string(100'000, 'x'));
    // The limit of 50,000 bytes would stay with the process, so the write runs in a child. With
    // SIGXFSZ ignored, writing 100,000 bytes fails instead of killing the child, and exit code 0
    // means that flush() reported the failure.
    EXPECT_EXIT(
        {
            rlimit full{};
            full.rlim_cur = full.rlim_max = 50'000;
            std::signal(SIGXFSZ, SIG_IGN);
            setrlimit(RLIMIT_FSIZE, &full);
            std::_Exit(settings.flush() ? 1 : 0);
        },
        testing::ExitedWithCode(0), "");
    EXPECT_EQ(Settings(file).text("name"), "old");
    EXPECT_EQ(std::distance(fs::directory_iterator(folder.file("saves")), {}), 1);
}
