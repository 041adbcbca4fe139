/*
 * Reads JSON files that must hold an object and answers null for all else, with a log line instead
 * of an exception. readJsonFile goes through the copies of a resource in the order findCopies
 * gives and hands each text to parseJsonFile until one succeeds. Depth is checked before the
 * parser runs.
 */
#include "engine/jsonFile.h"

#include "engine/log.h"

#include <algorithm>

namespace engine {
namespace {

// "line:column" of the byte with this number, from 1.
std::string placeOf(const std::string& text, std::size_t byte)
{
    // In "{\n x" byte 4 is the x: at is 3, one line break lies before it at 1, so the place is
    // 2:2. Byte 0 counts as the first, and the check for 0 below keeps at - 1 from wrapping.
    const std::size_t at = std::min(byte > 0 ? byte - 1 : 0, text.size());
    const auto line = std::count(text.begin(), text.begin() + static_cast<std::ptrdiff_t>(at), '\n') + 1;
    const std::size_t lineEnd = at == 0 ? std::string::npos : text.rfind('\n', at - 1);
    return std::to_string(line) + ":" + std::to_string(lineEnd == std::string::npos ? at + 1 : at - lineEnd);
}

}  // namespace

nlohmann::json parseJsonFile(const std::string& text, const std::string& file)
{
    if (nestsTooDeeply(text)) {
        logLine(file + ": nested too deeply, so the file is left out");
        return {};
    }
    try {
        nlohmann::json json = nlohmann::json::parse(text);
        if (json.is_object()) return json;
        logLine(file + ":1:1: an object was expected, so the file is left out");
    } catch (const nlohmann::json::parse_error& error) {
        logLine(file + ":" + placeOf(text, error.byte) + ": broken here, so the file is left out");
    } catch (const nlohmann::json::exception& error) {   // a number that no double holds; it is quoted
        logLine(file + ": " + error.what() + ", so the file is left out");
    }
    return {};
}

nlohmann::json readJsonFile(const std::string& name, Folders folders)
{
    const std::vector<std::string> copies = findCopies(name, folders);
    if (copies.empty()) logLine(name + ": there is no such file");
    for (const std::string& copy : copies) {
        // A copy that can't be read becomes an empty text, which fails to parse, so the next copy
        // gets its turn.
        nlohmann::json json = parseJsonFile(readWholeFile(copy).value_or(""), name);
        if (!json.is_null()) return json;
    }
    return {};
}

bool nestsTooDeeply(std::string_view json)
{
    constexpr int deepest = 100;
    int depth = 0;
    bool inText = false;
    for (std::size_t i = 0; i < json.size() && depth <= deepest; ++i) {
        const char letter = json[i];
        // Skips the escaped letter, so that \" doesn't end the text. Brackets inside texts don't
        // count.
        if (inText && letter == '\\') ++i;
        else if (letter == '"') inText = !inText;
        else if (!inText && (letter == '[' || letter == '{')) ++depth;
        else if (!inText && (letter == ']' || letter == '}')) --depth;
    }
    return depth > deepest;
}

}  // namespace engine
