#pragma once

#include <nlohmann/json.hpp>

#include <string>

namespace engine {

// The JSON object that a file's text holds. Null when it holds none, after one log line with the file and the place.
nlohmann::json parseJsonFile(const std::string& text, const std::string& file);

}  // namespace engine
