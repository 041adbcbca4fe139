/*
 * Hashes bytes with OpenSSL and writes each byte of the digest as two digits, so 10 becomes "0a"
 * and MD5 gives 32.
 */
#include "engine/digest.h"

#include <fmt/format.h>
#include <openssl/evp.h>

#include <array>

namespace engine {

std::string md5(std::string_view bytes)
{
    std::array<unsigned char, EVP_MAX_MD_SIZE> digest{};
    unsigned size = 0;
    EVP_Digest(bytes.data(), bytes.size(), digest.data(), &size, EVP_md5(), nullptr);
    return fmt::format("{:02x}", fmt::join(digest.begin(), digest.begin() + size, ""));
}

}  // namespace engine
