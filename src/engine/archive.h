#pragma once

#include <cstddef>
#include <cstdint>
#include <string>

namespace engine {

struct ArchiveLimits {
    std::size_t files = 50'000;
    std::uint64_t bytes = 1u << 30;   // of all files, unpacked
};

// Unpacks a zip file's bytes into the folder, over what is there. The archive may come from anybody: what would land
// outside the folder, is no plain file or folder, or goes over the limits is refused. Answers what is wrong, or nothing;
// names are checked before the first byte is written, damage inside shows only on the way.
std::string unpackArchive(const std::string& zip, const std::string& folder, const ArchiveLimits& limits = {});

}  // namespace engine
