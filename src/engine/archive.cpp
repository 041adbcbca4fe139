/*
 * Unpacks a zip file held in memory into a folder and returns an empty text on success, otherwise
 * the reason. The names and kinds of all entries are checked before the first one is written. The
 * entries then share one budget of unpacked bytes, and at the end the data is flushed to disk. A
 * failure while writing leaves the files written so far, so the caller has to deal with a
 * half-filled folder.
 */
#include "engine/archive.h"

#include "engine/services.h"

#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <memory>
#include <sys/stat.h>
#include <unistd.h>
#include <vector>
#include <zip.h>

namespace fs = std::filesystem;

namespace engine {
namespace {

struct CloseZip {
    // Closes without writing anything back; the archive is only read.
    void operator()(zip_t* zip) const { zip_discard(zip); }
    void operator()(zip_file_t* file) const { zip_fclose(file); }
};
using Zip = std::unique_ptr<zip_t, CloseZip>;

struct Entry {
    zip_uint64_t index = 0;
    std::string name;
    bool isFolder = false;
};

Zip openZip(const std::string& bytes)
{
    zip_error_t error;
    zip_error_init(&error);
    // The 0 leaves the buffer with the caller and libzip does not copy it, so `bytes` must outlive
    // the returned Zip.
    zip_source_t* source = zip_source_buffer_create(bytes.data(), bytes.size(), 0, &error);
    Zip zip(source ? zip_open_from_source(source, ZIP_RDONLY | ZIP_CHECKCONS, &error) : nullptr);
    // An opened archive owns its source; only after a failed opening must it be freed here.
    if (source && !zip) zip_source_free(source);
    zip_error_fini(&error);
    return zip;
}

bool isPlain(zip_t* zip, zip_uint64_t index)
{
    zip_uint8_t system = 0;
    zip_uint32_t attributes = 0;
    if (zip_file_get_external_attributes(zip, index, 0, &system, &attributes) != 0) return false;
    if (system != ZIP_OPSYS_UNIX) return true;
    // Archives made on Unix keep the file mode in the upper 16 bits. A mode of 0100644 is a
    // regular file and passes, 0120777 is a symbolic link and is refused. A kind of 0 means that
    // none was noted.
    const mode_t kind = (attributes >> 16) & S_IFMT;
    return kind == 0 || kind == S_IFREG || kind == S_IFDIR;
}

// Existing links of the folder must not lead out of it either.
bool staysInside(const fs::path& folder, const fs::path& path)
{
    std::error_code error;
    // canonical resolves links but needs existing paths, so the folders must have been made
    // before. A link from /a/res to /b gives "../../b" and is refused. If the first call fails,
    // the second may clear the error, but the relation is then empty, which is checked too.
    const fs::path way = fs::canonical(path, error).lexically_relative(fs::canonical(folder, error));
    return !error && !way.empty() && *way.begin() != "..";
}

std::string writeEntry(zip_t* zip, const Entry& entry, const fs::path& folder, std::uint64_t& bytesLeft)
{
    const fs::path path = folder / entry.name;
    const fs::path parent = entry.isFolder ? path : path.parent_path();
    std::error_code error;
    fs::create_directories(parent, error);
    if (error || !staysInside(folder, parent)) return entry.name + ": its folder cannot be made";
    if (entry.isFolder) return {};

    // Opening the file would follow an existing link and write to its target, so the link itself
    // is removed first.
    if (fs::is_symlink(path, error)) fs::remove(path, error);
    const std::unique_ptr<zip_file_t, CloseZip> source(zip_fopen_index(zip, entry.index, 0));
    if (!source) return entry.name + ": cannot be read";
    std::ofstream target(path, std::ios::binary | std::ios::trunc);
    std::vector<char> buffer(64 * 1024);
    zip_int64_t count = 0;
    while ((count = zip_fread(source.get(), buffer.data(), buffer.size())) > 0) {
        // The sizes that the archive states may be lies, so what really comes out is counted.
        if (static_cast<std::uint64_t>(count) > bytesLeft) return "too large unpacked";
        bytesLeft -= static_cast<std::uint64_t>(count);
        target.write(buffer.data(), count);
    }
    if (count < 0) return entry.name + ": damaged";
    // Closing writes out what is still buffered, so the state is tested only afterwards. A file
    // that could not be opened shows up here as well.
    target.close();
    return target ? std::string() : entry.name + ": cannot be written";
}

}  // namespace

std::string unpackArchive(const std::string& bytes, const std::string& folder, const ArchiveLimits& limits)
{
    const Zip zip = openZip(bytes);
    if (!zip) return "no readable zip file";
    const zip_int64_t count = zip_get_num_entries(zip.get(), 0);
    if (count == 0) return "no files";  // libzip takes an empty text for an empty archive
    // The negative case must be tested first, as the cast would turn it into a huge number.
    if (count < 0 || static_cast<std::uint64_t>(count) > limits.files) return "too many files";

    std::vector<Entry> entries;
    for (zip_uint64_t i = 0; i < static_cast<zip_uint64_t>(count); ++i) {
        const char* name = zip_get_name(zip.get(), i, 0);
        if (!name || !isSafeName(name)) return std::string(name ? name : "?") + ": leads out of the folder";
        if (!isPlain(zip.get(), i)) return std::string(name) + ": neither file nor folder";
        entries.push_back({i, name, std::string_view(name).ends_with('/')});
    }

    std::error_code error;
    fs::create_directories(folder, error);
    std::uint64_t bytesLeft = limits.bytes;
    for (const Entry& entry : entries)
        if (std::string fault = writeEntry(zip.get(), entry, folder, bytesLeft); !fault.empty()) return fault;

    // syncfs needs an open handle on the file system, and the folder itself serves for that.
    const int handle = ::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (handle < 0) return "the folder cannot be opened";
    const bool kept = ::syncfs(handle) == 0;  // all files at once; each by itself would take minutes
    ::close(handle);
    return kept ? "" : "the disk does not keep the files";
}

}  // namespace engine
