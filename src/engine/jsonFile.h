#pragma once

#include "engine/services.h"

#include <nlohmann/json.hpp>

#include <string>
#include <string_view>

namespace engine {

// The JSON object that a file's text holds. Null when it holds none, after one log line with the file and the place.
nlohmann::json parseJsonFile(const std::string& text, const std::string& file);

// The same of a resource file ("ui/hospital.json"). Where an update brought a copy that can't be read, the shipped one serves.
nlohmann::json readJsonFile(const std::string& name, Folders folders = Folders::all);

// Whoever walks through such a text calls itself too often for the stack.
bool nestsTooDeeply(std::string_view json);

}  // namespace engine
