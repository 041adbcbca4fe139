/*
 * Builds zip packages with libzip and hands their bytes to unpackArchive(), which answers with an
 * empty text on success and with a message otherwise. zipOf() removes its own file again, so a
 * test finds in the temporary folder only what it put there itself and what unpacking left. The
 * tests cover replacing files, packages that must be refused and damaged bytes.
 */
#include "engine/archive.h"
#include "engine/services.h"
#include "temporaryFolder.h"

#include <sys/stat.h>
#include <zip.h>

namespace fs = std::filesystem;
using namespace engine;

namespace {

struct Entry {
    std::string name, content;
    // The file type bits of the Unix mode; for a link, `content` is its target.
    mode_t kind = S_IFREG;
};

std::string zipOf(const TemporaryFolder& folder, const std::vector<Entry>& entries)
{
    const std::string file = folder.file("package.zip");
    zip_t* zip = zip_open(file.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
    for (const Entry& entry : entries) {
        // The last 0 leaves the bytes with `entry`: libzip reads them in zip_close(), so `entries`
        // must live until then.
        zip_source_t* source = zip_source_buffer(zip, entry.content.data(), entry.content.size(), 0);
        const auto index = static_cast<zip_uint64_t>(zip_file_add(zip, entry.name.c_str(), source, 0));
        // The Unix mode belongs in the upper 16 bits of the attributes.
        zip_file_set_external_attributes(zip, index, 0, ZIP_OPSYS_UNIX, (entry.kind | 0644u) << 16);
    }
    EXPECT_EQ(zip_close(zip), 0);
    std::string bytes = readWholeFile(file).value();
    fs::remove(file);
    return bytes;
}

}  // namespace

TEST(Archive, UnpacksOverWhatIsThere)
{
    const TemporaryFolder folder;
    writeFileSafely(folder.file("res/data/a.tab"), "a long old text");
    writeFileSafely(folder.file("res/data/b.tab"), "b");
    EXPECT_EQ(unpackArchive(zipOf(folder, {{"data/a.tab", "new"}, {"ui/c.json", "{}"}}), folder.file("res")), "");
    EXPECT_EQ(readWholeFile(folder.file("res/data/a.tab")), "new");
    EXPECT_EQ(readWholeFile(folder.file("res/data/b.tab")), "b");
    EXPECT_EQ(readWholeFile(folder.file("res/ui/c.json")), "{}");
}

TEST(Archive, HostileOnesWriteNothingOutsideTheFolder)
{
    const Entry good{"good.txt", "fine"};
    const std::vector<std::vector<Entry>> packages{
        {good, {"../evil", "x"}},
        {good, {"a/../../evil", "x"}},
        {good, {"..\\evil", "x"}},
        {good, {"/tmp/clientTest.evil", "x"}},
        {good, {"link", "..", S_IFLNK}, {"link/evil", "x"}},
        {good, {"device", "", S_IFCHR}},
        {good, {"bomb", std::string(2000, '0')}},
        {good, {"a", ""}, {"b", ""}, {"c", ""}, {"d", ""}},
        {{"old/evil", "x"}},   // "old" is a link that was there before
    };
    for (const auto& package : packages) {
        const TemporaryFolder folder;
        fs::create_directories(folder.file("target"));
        fs::create_symlink("..", folder.file("target/old"));
        const std::string& name = package.back().name;
        // The 2000 zeros of `bomb` break the limit of 1000 bytes, the five files from good.txt to
        // `d` the limit of four.
        EXPECT_NE(unpackArchive(zipOf(folder, package), folder.file("target"), {.files = 4, .bytes = 1000}), "") << name;
        // Only `target` may be here; a file written through `..` or a link would be a second
        // entry.
        EXPECT_EQ(std::distance(fs::directory_iterator(folder.file("")), {}), 1) << name;
        EXPECT_FALSE(fs::exists("/tmp/clientTest.evil"));
    }
}

TEST(Archive, DamageIsFound)
{
    const TemporaryFolder folder;
    const std::string zip = zipOf(folder, {{"a.txt", "x1y2z3"}});   // too short to be packed: it stands in the clear
    std::string changed = zip;
    // Sizes and structure stay right, so only the checksum can tell.
    changed.at(zip.find("x1y2z3")) = '?';
    for (const std::string& bytes : {std::string(), std::string("404 not found"), zip.substr(0, zip.size() / 2), changed})
        EXPECT_NE(unpackArchive(bytes, folder.file("target")), "") << bytes;
}
