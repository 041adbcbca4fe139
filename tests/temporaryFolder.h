/*
 * Makes a uniquely named directory under the system's temporary folder and deletes it with all its
 * contents on destruction.
 */
#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>

// A folder of a test's own that goes with it.
class TemporaryFolder
{
public:
    TemporaryFolder()
    {
        // mkdtemp replaces the six X in place, so the string must be writable and end in them.
        std::string name = (std::filesystem::temp_directory_path() / "clientTest.XXXXXX").string();
        if (!::mkdtemp(name.data())) std::abort();
        path = name;
    }
    ~TemporaryFolder()
    {
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;
    std::string file(const std::string& name) const { return (path / name).string(); }

private:
    std::filesystem::path path;
};
