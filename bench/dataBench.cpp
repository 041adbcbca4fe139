/*
 * Puts a folder of game data in place and times three uses of it: reading the raw bytes, loading
 * them into tables, and finding item rows by sid. Each benchmark makes its DataFolder first,
 * because that sets the resource and update folders for the whole process. Two of them should not
 * live at once: the first to go would take back the update folder of the other.
 */
#include "engine/services.h"
#include "temporaryFolder.h"
#include "vq/gameDataLoader.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"

#include <benchmark/benchmark.h>

#include <filesystem>
#include <sstream>

// Loading of every table and of a language file of 20,000 texts, beside a plain read of the same bytes.
namespace {

namespace fs = std::filesystem;

// The shipped tables, with a language file that is filled up to 20,000 texts.
class DataFolder
{
public:
    DataFolder()
    {
        engine::setResourceFolder(RESOURCE_FOLDER);
        const std::string file = vq::lang::fileOf(vq::lang::getCurrentLangID());
        auto texts = vq::gameDataLoader::readLanguage(engine::readFile(file).value_or(""));
        // An id that is already there does not make the map grow, so the loop goes on until 20,000
        // different ids exist. A file with that many gets none added.
        for (std::int64_t id = 1'000'000; texts.size() < 20'000; ++id)
            texts[id] = "千里之行，始于足下。" + std::to_string(id) + " soldiers are on their way to your city.";
        std::ostringstream out;
        out << "bench\r\n#\r\nid\tstr\r\nint\tstring\r\n";
        for (const auto& [id, text] : texts) out << id << '\t' << text << "\r\n";
        engine::writeFileSafely(folder.file(file), out.str());
        engine::setUpdateFolder(folder.file(""));

        files.push_back(file);
        const fs::path data = fs::path(RESOURCE_FOLDER) / "data";
        for (const auto& entry : fs::directory_iterator(data))
            if (entry.path().extension() == ".tab") files.push_back("data/" + entry.path().filename().string());
        // directory_iterator does not go down into subfolders, so this table is named by hand.
        files.push_back("data/serverInfo/test_ServerList.tab");
    }
    // Runs before the member folder is destroyed, so the setting never points at a folder that is
    // gone.
    ~DataFolder() { engine::setUpdateFolder({}); }
    std::vector<std::string> files;

private:
    TemporaryFolder folder;
};

void readPlain(benchmark::State& state)
{
    const DataFolder folder;
    std::size_t bytes = 0;
    for (auto _ : state) {
        // Counted anew in each pass, since the total below multiplies one pass by the iterations.
        bytes = 0;
        for (const std::string& file : folder.files) bytes += engine::readFile(file).value_or("").size();
        benchmark::DoNotOptimize(bytes);
    }
    state.counters["files"] = static_cast<double>(folder.files.size());
    state.SetBytesProcessed(static_cast<std::int64_t>(bytes * state.iterations()));
}
BENCHMARK(readPlain)->Unit(benchmark::kMillisecond);

void loadTables(benchmark::State& state)
{
    const DataFolder folder;
    for (auto _ : state) benchmark::DoNotOptimize(vq::gameDataLoader::loadData());
}
BENCHMARK(loadTables)->Unit(benchmark::kMillisecond);

void lookUpBySid(benchmark::State& state)
{
    const DataFolder folder;
    const GameData data = vq::gameDataLoader::loadData();
    for (auto _ : state)
        for (const ItemRow& row : data.item) benchmark::DoNotOptimize(data.item.bySid(row.sid));
    // A pass looks up every row once, so rows times passes gives lookups, not passes, a second.
    state.SetItemsProcessed(static_cast<std::int64_t>(data.item.size() * state.iterations()));
}
BENCHMARK(lookUpBySid);

}  // namespace
