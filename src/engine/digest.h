#pragma once

#include <string>
#include <string_view>

namespace engine {

std::string md5(std::string_view bytes);                // in lower-case hexadecimal digits

}  // namespace engine
