#pragma once

#include "engine/geometry.h"

#include <nlohmann/json.hpp>

#include <memory>
#include <optional>
#include <string>

namespace engine {

// A parsed layout with its styles filled in; null when the file can't be read, which was then reported.
struct LayoutFile {
    std::string path;
    nlohmann::json json;
};

// The field in which a widget lists what its style brought: styles may say more than each type of widget uses.
inline constexpr const char* styledFields = "/styled";

// Kept until the file on disk changes.
std::shared_ptr<const LayoutFile> readLayoutFile(const std::string& path);

std::optional<Color> styleColor(const std::string& name);   // "#rrggbb", "#rrggbbaa" or a name of ui/style.json
std::optional<double> styleFont(const std::string& name);

}  // namespace engine
