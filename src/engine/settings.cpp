/*
 * Keeps settings as texts in a map, read once from a JSON file. Changes stay in memory until
 * flush() writes the whole map back.
 */
#include "engine/jsonFile.h"
#include "engine/services.h"

#include <charconv>

namespace engine {

// The file is one JSON object of texts; numbers are kept as their text.
Settings::Settings(std::string file_) : file(std::move(file_))
{
    const auto bytes = readWholeFile(file);
    if (!bytes) return;  // the first run
    const nlohmann::json json = parseJsonFile(*bytes, file);
    // Values that are not texts are taken in as their JSON text, so a bare 5 in the file can still
    // be read by number().
    for (const auto& [key, value] : json.items())
        values[key] = value.is_string() ? value.get<std::string>() : value.dump();
}

std::optional<std::string> Settings::text(const std::string& key) const
{
    const auto found = values.find(key);
    return found == values.end() ? std::nullopt : std::optional(found->second);
}

std::optional<std::int64_t> Settings::number(const std::string& key) const
{
    const auto found = values.find(key);
    if (found == values.end()) return std::nullopt;
    const std::string& text = found->second;
    std::int64_t number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text must be a number that fits: "12a", an empty text and an overflow all count as
    // none, just like a missing key.
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return number;
}

void Settings::set(const std::string& key, const std::string& text)
{
    values[key] = text;
}

void Settings::set(const std::string& key, std::int64_t number)
{
    values[key] = std::to_string(number);
}

void Settings::remove(const std::string& key)
{
    values.erase(key);
}

bool Settings::flush()
{
    // Bytes that are not valid UTF-8 are replaced; by default dump() would throw on them.
    return writeFileSafely(file, nlohmann::json(values).dump(2, ' ', false, nlohmann::json::error_handler_t::replace));
}

}  // namespace engine
