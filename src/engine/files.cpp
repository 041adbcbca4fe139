/*
 * Finds files by name in a list of folders, reads them whole, and writes them so that a crash
 * leaves the old or the new content but no mixture. The update folder is asked before the resource
 * folders, so a file there hides one of the same name further on. The two setters replace the
 * folders that later searches go through.
 */
#include "engine/log.h"
#include "engine/services.h"

#include <cstdio>
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <sys/stat.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace engine {
namespace {

std::vector<std::string> resourceFolders{"res"};
std::string updateFolder;

std::string fileIn(const std::string& folder, const std::string& name)
{
    // An empty folder means that none is set; going on would look in the root of the file system.
    if (folder.empty()) return {};
    std::string path = folder + (folder.back() == '/' ? "" : "/") + name;
    struct stat status;
    return ::stat(path.c_str(), &status) == 0 && S_ISREG(status.st_mode) ? path : std::string();
}

bool writeAll(int file, const std::string& bytes)
{
    std::size_t written = 0;
    while (written < bytes.size()) {
        // write() may take only a part, so the next turn goes on behind it. A signal that
        // interrupts it is no error, and the same bytes are offered again.
        const ssize_t count = ::write(file, bytes.data() + written, bytes.size() - written);
        if (count < 0 && errno != EINTR) return false;
        if (count > 0) written += static_cast<std::size_t>(count);
    }
    return true;
}

// A rename survives a crash only once its folder has reached the disk.
void syncFolder(const fs::path& folder)
{
    const int handle = ::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (handle < 0) return;
    ::fsync(handle);
    ::close(handle);
}

}  // namespace

void setResourceFolder(const std::string& folders)
{
    resourceFolders.clear();
    std::istringstream list(folders);
    // "res:more" gives two folders, searched in this order; an empty text gives none.
    for (std::string folder; std::getline(list, folder, ':');) resourceFolders.push_back(folder);
}

void setUpdateFolder(std::string folder)
{
    updateFolder = std::move(folder);
}

bool isSafeName(const std::string& name)
{
    if (name.empty() || name.find('\\') != std::string::npos || name.find('\0') != std::string::npos) return false;
    const fs::path path(name);
    if (path.is_absolute()) return false;
    // Whole parts are compared, so "a/../b" is refused and "a..b" passes.
    for (const fs::path& part : path)
        if (part == "..") return false;
    return true;
}

std::vector<std::string> findCopies(const std::string& name, Folders folders)
{
    std::vector<std::string> copies;
    const auto look = [&](const std::string& folder) {
        if (std::string path = fileIn(folder, name); !path.empty()) copies.push_back(std::move(path));
    };
    // findFile() and readFile() come through here, so the check of the name holds for them too.
    if (!isSafeName(name)) return copies;
    if (folders == Folders::all) look(updateFolder);
    for (const std::string& folder : resourceFolders) look(folder);
    return copies;
}

std::string findFile(const std::string& name)
{
    const std::vector<std::string> copies = findCopies(name);
    return copies.empty() ? std::string() : copies.front();
}

std::optional<std::string> readFile(const std::string& name)
{
    const std::string path = findFile(name);
    return path.empty() ? std::nullopt : readWholeFile(path);
}

std::optional<std::string> readWholeFile(const std::string& fullPath)
{
    // Opened at its end, so that the position tells the size. An empty file gives an empty text,
    // not nullopt.
    std::ifstream file(fullPath, std::ios::binary | std::ios::ate);
    if (!file || file.tellg() < 0) return std::nullopt;
    std::string bytes(static_cast<std::size_t>(file.tellg()), '\0');
    file.seekg(0);
    if (!file.read(bytes.data(), static_cast<std::streamsize>(bytes.size()))) return std::nullopt;
    return bytes;
}

bool writeFileSafely(const std::string& fullPath, const std::string& bytes)
{
    const fs::path folder = fs::path(fullPath).has_parent_path() ? fs::path(fullPath).parent_path() : fs::path(".");
    std::error_code ignored;
    fs::create_directories(folder, ignored);

    // The temporary file lies beside the target, because a rename replaces a file in one step only
    // within the same file system.
    std::string temporary = fullPath + ".XXXXXX";
    const int file = ::mkostemp(temporary.data(), O_CLOEXEC);
    // The bytes must reach the disk before the rename, or after a crash the new name could stand
    // for a file without its content.
    bool ok = file >= 0 && writeAll(file, bytes) && ::fsync(file) == 0;
    // close() stands first so that it runs even after a failure, and its own error counts too.
    if (file >= 0) ok = ::close(file) == 0 && ok;
    ok = ok && std::rename(temporary.c_str(), fullPath.c_str()) == 0;
    if (ok) {
        syncFolder(folder);
    } else {
        if (file >= 0) ::unlink(temporary.c_str());
        logLine(fullPath + ": cannot be written");
    }
    return ok;
}

}  // namespace engine
