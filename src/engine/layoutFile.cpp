/*
 * Loads layout JSON, copies the defaults of named styles into its widgets, and keeps the result
 * per path. Each load first refreshes the shared style table, then compares file stamps to decide
 * whether the kept result still holds. Colour and font lookups read the same table as the last
 * load left it, so before a first readLayoutFile() names find nothing.
 */
#include "engine/layoutFile.h"

#include "engine/jsonFile.h"
#include "engine/log.h"
#include "engine/services.h"

#include <filesystem>
#include <unordered_map>

namespace engine {

namespace {

using Json = nlohmann::json;

struct Stamp {
    std::string file;
    std::filesystem::file_time_type written;
    friend bool operator==(const Stamp&, const Stamp&) = default;
};

Stamp stampOf(const std::string& path)
{
    std::error_code missing;
    Stamp stamp{findFile(path), {}};
    // With the error code a missing file doesn't throw but gets the smallest time. Its stamp is
    // then the same on every call, so the failed read is kept as well.
    stamp.written = std::filesystem::last_write_time(stamp.file, missing);
    return stamp;
}

struct Style {
    Stamp stamp;
    Json json;
};
Style style;

void refreshStyle()
{
    const Stamp now = stampOf("ui/style.json");
    if (style.json.is_null() || !(now == style.stamp)) style = {now, readJsonFile("ui/style.json")};
    // Null stands for "not read yet". An empty object keeps a broken style file from being read
    // again on every call until its stamp changes.
    if (style.json.is_null()) style.json = Json::object();
}

// The pointer leads into the style table and ends with the next refreshStyle() that replaces it.
const Json* entry(const char* group, const std::string& name)
{
    const auto found = style.json.find(group);
    if (found == style.json.end() || !found->is_object()) return nullptr;
    const auto value = found->find(name);
    return value == found->end() ? nullptr : &*value;
}

// Adds the defaults of the named styles. What a widget says itself wins.
void fillStyles(Json& widget, const std::string& path)
{
    if (!widget.is_object()) return;
    if (const auto name = widget.find("style"); name != widget.end() && name->is_string()) {
        const Json* defaults = entry("styles", name->get<std::string>());
        if (!defaults || !defaults->is_object()) logLine(path + ": there is no style " + name->dump());
        else {
            for (const auto& [key, value] : defaults->items()) {
                // A widget with "font": 30 and a style of font 22 and a colour takes the colour
                // alone, and "/styled" becomes {"color": true}. A "style" inside a style is
                // skipped here too, as the widget has that field already.
                if (widget.contains(key)) continue;
                widget[key] = value;
                widget[styledFields][key] = true;
            }
        }
    }
    // Looked up after the merge, so children that came from a style are filled in as well.
    if (const auto children = widget.find("children"); children != widget.end() && children->is_array()) {
        for (Json& child : *children) fillStyles(child, path);
    }
}

}  // namespace

std::shared_ptr<const LayoutFile> readLayoutFile(const std::string& path)
{
    struct Kept {
        Stamp stamp, styleStamp;
        std::shared_ptr<const LayoutFile> file;
    };
    static std::unordered_map<std::string, Kept> kept;
    refreshStyle();
    const Stamp stamp = stampOf(path);
    Kept& known = kept[path];
    // A new style table also forces a fresh read, because the old defaults are already mixed into
    // the kept JSON. Holders of the earlier file keep it alive through their own pointer.
    if (!known.file || !(known.stamp == stamp) || !(known.styleStamp == style.stamp)) {
        auto file = std::make_shared<LayoutFile>(LayoutFile{path, readJsonFile(path)});
        fillStyles(file->json, path);
        known = {stamp, style.stamp, file};
    }
    return known.file;
}

std::optional<Color> styleColor(const std::string& name)
{
    if (!name.starts_with('#')) {
        const Json* value = entry("colors", name);
        // A named colour must be a # value itself, so the call below goes one level deep and names
        // can't form a circle.
        if (!value || !value->is_string() || !value->get<std::string>().starts_with('#')) return std::nullopt;
        return styleColor(value->get<std::string>());
    }
    const bool whole = name.size() == 7 || name.size() == 9;
    if (!whole || name.find_first_not_of("0123456789abcdefABCDEF", 1) != std::string::npos) return std::nullopt;
    const unsigned long value = std::stoul(name.substr(1), nullptr, 16);
    // Six digits get full opacity: #fff4d0 becomes 0xfff4d0ff, that is 255, 244, 208 and alpha
    // 255.
    const unsigned long rgba = name.size() == 7 ? value << 8 | 0xFF : value;
    return Color{static_cast<std::uint8_t>(rgba >> 24), static_cast<std::uint8_t>(rgba >> 16),
                 static_cast<std::uint8_t>(rgba >> 8), static_cast<std::uint8_t>(rgba)};
}

std::optional<double> styleFont(const std::string& name)
{
    const Json* value = entry("fonts", name);
    if (!value || !value->is_number()) return std::nullopt;
    return value->get<double>();
}

}  // namespace engine
