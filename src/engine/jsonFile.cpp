#include "engine/jsonFile.h"

#include "engine/log.h"

#include <algorithm>

namespace engine {
namespace {

// "line:column" of the byte with this number, from 1.
std::string placeOf(const std::string& text, std::size_t byte)
{
    const std::size_t at = std::min(byte > 0 ? byte - 1 : 0, text.size());
    const auto line = std::count(text.begin(), text.begin() + static_cast<std::ptrdiff_t>(at), '\n') + 1;
    const std::size_t lineEnd = at == 0 ? std::string::npos : text.rfind('\n', at - 1);
    return std::to_string(line) + ":" + std::to_string(lineEnd == std::string::npos ? at + 1 : at - lineEnd);
}

}  // namespace

nlohmann::json parseJsonFile(const std::string& text, const std::string& file)
{
    try {
        nlohmann::json json = nlohmann::json::parse(text);
        if (json.is_object()) return json;
        logLine(file + ":1:1: an object was expected, so the file is left out");
    } catch (const nlohmann::json::parse_error& error) {
        logLine(file + ":" + placeOf(text, error.byte) + ": broken here, so the file is left out");
    }
    return {};
}

}  // namespace engine
