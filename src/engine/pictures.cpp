#include "engine/pictures.h"

#include "engine/jsonFile.h"
#include "engine/log.h"
#include "engine/picture.h"
#include "engine/services.h"
#include "engine/text.h"

#include <SDL.h>
#include <SDL_image.h>

#include <algorithm>
#include <cctype>
#include <charconv>
#include <cstdlib>
#include <set>
#include <unordered_map>
#include <utility>

namespace engine {
namespace {

std::unordered_map<std::string, std::shared_ptr<const Picture>> cache;
std::set<std::string> sheets;

std::string withEnding(const std::string& path, const char* ending)
{
    // A dot in a folder's name is no ending: a.b/c becomes a.b/c.svg, while ui/x.png becomes
    // ui/x.svg.
    const std::size_t dot = path.rfind('.');
    return (dot == std::string::npos || path.find('/', dot) != std::string::npos ? path : path.substr(0, dot)) + ending;
}

std::string folderOf(const std::string& path)
{
    // Without a slash rfind gives npos, and npos + 1 is 0, so the folder is empty.
    return path.substr(0, path.rfind('/') + 1);
}

// The number behind `name=` in the first tag of a drawing; a share of the page doesn't count.
double attribute(const std::string& tag, const std::string& name)
{
    // The space in front keeps stroke-width from passing for width. The 3 below skips that space,
    // the equals sign and the quote; 40px then gives 40, and 40% gives 0.
    const std::size_t at = tag.find(" " + name + "=");
    if (at == std::string::npos || at + name.size() + 3 >= tag.size()) return 0;
    const char* start = tag.c_str() + at + name.size() + 3;
    char* end = nullptr;
    const double value = std::strtod(start, &end);
    return end != start && *end != '%' && value > 0 ? value : 0;
}

std::string firstTag(const std::string& bytes)
{
    const std::size_t start = bytes.find("<svg");
    if (start == std::string::npos) return {};
    std::string tag = bytes.substr(start, bytes.find('>', start) - start);
    // attribute looks for a space before the name, so line breaks and tabs must become spaces.
    std::replace_if(tag.begin(), tag.end(), [](char c) { return c == '\n' || c == '\t' || c == '\r'; }, ' ');
    return tag;
}

Size drawingSize(const std::string& bytes)
{
    const std::string tag = firstTag(bytes);
    Size size{attribute(tag, "width"), attribute(tag, "height")};
    const std::size_t box = tag.find("viewBox=");
    // If one side is missing, both come from the viewBox, whose last two numbers are width and
    // height: 0 0 64 32 gives 64 by 32. The 9 skips the name, the equals sign and the quote.
    if ((size.width == 0 || size.height == 0) && box != std::string::npos) {
        const char* at = tag.c_str() + std::min(box + 9, tag.size());
        double numbers[4] = {0, 0, 0, 0};
        for (double& number : numbers) {
            char* end = nullptr;
            number = std::strtod(at, &end);
            at = *end == ',' ? end + 1 : end;
        }
        size = {numbers[2], numbers[3]};
    }
    return size.width > 0 && size.height > 0 ? size : Size{};
}

Size photoSize(const std::string& bytes)
{
    if (bytes.size() > 24 && bytes.compare(1, 3, "PNG") == 0) {   // its header tells, without reading the pixels
        auto number = [&bytes](std::size_t at) {
            double value = 0;
            // Four bytes, the highest first: 0, 0, 1, 44 make 300.
            for (std::size_t i = at; i < at + 4; ++i) value = value * 256 + static_cast<unsigned char>(bytes[i]);
            return value;
        };
        return {number(16), number(20)};
    }
    SDL_Surface* picture = IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1);
    if (!picture) return {};
    const Size size{static_cast<double>(picture->w), static_cast<double>(picture->h)};
    SDL_FreeSurface(picture);
    return size;
}

// A number that no drawing needs overflows inside the reader of drawings and ends the process.
bool hasHugeNumber(std::string_view drawing)
{
    constexpr double most = 1e12;
    const char* at = drawing.data();
    const char* const end = at + drawing.size();
    while (at != end) {
        if (*at == '#') {                           // colours and names of gradients look like numbers
            at = std::find_if_not(at + 1, end, [](unsigned char c) { return std::isalnum(c); });
        } else if (std::isdigit(static_cast<unsigned char>(*at))) {
            double value = 0;
            // from_chars reads exponents too, so 1e13 is refused, and a number beyond the range of
            // double comes back as an error. A minus sign was passed over before, so only the
            // magnitude counts.
            const auto [next, error] = std::from_chars(at, end, value);
            if (error != std::errc() || value > most) return true;
            at = next;
        } else {
            ++at;
        }
    }
    return false;
}

// The reader of drawings looks for 256 stops in a gradient that has one, and for gradients that nothing defines.
bool hasBrokenGradient(std::string_view drawing)
{
    constexpr std::string_view use = "url(#", gradient = "Gradient ", stop = "<stop";
    for (std::size_t at = drawing.find(use); at != std::string_view::npos; at = drawing.find(use, at + 1)) {
        const std::size_t start = at + use.size();
        const std::string name(drawing.substr(start, drawing.find(')', start) - start));
        if (drawing.find("id=\"" + name + "\"") == std::string_view::npos && drawing.find("id='" + name + "'") == std::string_view::npos) return true;
    }
    // Cuts the text from one opening tag to the next; the space in the search word passes over
    // closing tags. Exactly one stop is refused, none at all is let through.
    for (std::size_t at = drawing.find(gradient), next; at != std::string_view::npos; at = next) {
        next = drawing.find(gradient, at + 1);
        const std::string_view stops = drawing.substr(at, next - at);
        const std::size_t first = stops.find(stop);
        if (first != std::string_view::npos && stops.find(stop, first + 1) == std::string_view::npos) return true;
    }
    return false;
}

// Reads one file, without a fallback. None: there is no such file, or it is no picture.
std::shared_ptr<const Picture> open(const std::string& file)
{
    if (findFile(file).empty()) return nullptr;
    const auto bytes = readFile(file);
    if (!bytes) return nullptr;
    const bool isDrawing = file.ends_with(".svg");
    // This must come before a Picture is made, for paint hands the bytes to the reader without a
    // check of its own.
    if (isDrawing && (hasHugeNumber(*bytes) || hasBrokenGradient(*bytes))) return nullptr;
    const Size size = isDrawing ? drawingSize(*bytes) : photoSize(*bytes);
    const auto isSane = [](double side) { return side >= 0.01 && side < 1e5; };     // else places among its pixels are no numbers
    if (isSane(size.width) && isSane(size.height)) {
        // Clouds, lights and the city's ground gain nothing from more pixels; they would only take memory.
        const bool soft = attribute(firstTag(bytes->substr(0, 1000)), "data-soft") > 0;
        return std::make_shared<Picture>(file, size, soft);
    }
    return nullptr;
}

std::shared_ptr<const Picture> openPicture(const std::string& path)
{
    if (auto picture = open(path)) return picture;
    // The picture then carries the drawing's path, so painting later reads the file that was
    // really found.
    if (!path.ends_with(".svg")) return open(withEnding(path, ".svg"));
    return nullptr;
}

void letPicturesGo(Textures& textures)
{
    constexpr int pause = 120;                          // frames after which an animation may show again
    std::unordered_map<const Picture*, long> own;       // references that the cache itself holds
    for (const auto& [name, picture] : cache) ++own[picture.get()];
    const auto isHeld = [&own](const std::shared_ptr<const Picture>& picture) { return picture.use_count() > own[picture.get()]; };
    for (const auto& [name, picture] : cache) {
        // The reference that an idle frame has to its sheet counts as the cache's own: a sheet
        // with 8 idle frames has 9 references, 1 from its name and 8 from them, and so isn't held.
        if (picture->sheetOfFrame() && !isHeld(picture)) ++own[picture->sheetOfFrame()];
    }
    struct Unseen {
        bool held;
        int seen;
        Picture::Level* level;
    };
    std::vector<Unseen> unseen;
    for (const auto& [name, picture] : cache) {
        const bool held = isHeld(picture);
        for (Picture::Level& level : picture->painted(textures)) {
            // Held pictures get 120 frames of grace; the others may go as soon as the current
            // frame hasn't shown them.
            if (level.region && level.seen + (held ? pause : 0) < textures.frame()) unseen.push_back({held, level.seen, &level});
        }
    }
    // false sorts before true, so what nobody holds comes first, and within each group what has
    // been unseen longest.
    std::ranges::sort(unseen, {}, [](const Unseen& one) { return std::pair(one.held, one.seen); });
    for (const Unseen& one : unseen) {
        if (!textures.crowded()) return;
        textures.remove(std::exchange(one.level->region, {}));      // it may have several names
    }
}

}  // namespace

std::shared_ptr<const Picture> keptPicture(const std::string& name)
{
    const auto known = cache.find(name);
    return known == cache.end() ? nullptr : known->second;
}

std::shared_ptr<const Picture> keepPicture(const std::string& name, std::shared_ptr<const Picture> picture)
{
    // Replaces what the name stood for; whoever holds the old picture keeps it alive.
    return cache[name] = std::move(picture);
}

std::shared_ptr<const Picture> findPicture(const std::string& path)
{
    if (path.empty()) return nullptr;
    if (auto known = keptPicture(path)) return known;
    if (auto picture = openPicture(path)) return keepPicture(path, std::move(picture));

    const std::string fault = pictureExists(path) ? ": this is no picture that can be read" : ": no such picture";
    for (const std::string& standIn : {folderOf(path) + "default.svg", std::string("ui/common/default.svg")}) {
        std::shared_ptr<const Picture> picture = keptPicture(standIn);
        if (!picture) picture = open(standIn);
        if (!picture) continue;
        keepPicture(standIn, picture);
        logLine(path + fault + ", " + standIn + " stands in");
        return keepPicture(path, picture);
    }
    logLine(path + fault);
    // Even now the answer isn't null: an empty picture without size is kept, so the search and the
    // log line come once for this name.
    return keepPicture(path, std::make_shared<Picture>(nullptr, 1));
}

bool solidAt(const std::string& path, Vec point)
{
    const std::shared_ptr<const Picture> picture = findPicture(path);
    return picture && picture->solidAt(point);
}

Rect paintedArea(const std::string& path)
{
    const std::shared_ptr<const Picture> picture = findPicture(path);
    return picture ? picture->paintedArea() : Rect();
}

bool pictureExists(const std::string& path)
{
    if (const auto known = keptPicture(path); known && known->sheetOfFrame()) return true;
    return !path.empty() && (!findFile(path).empty() || !findFile(withEnding(path, ".svg")).empty());
}

bool loadSheet(const std::string& path)
{
    const std::string file = withEnding(path, ".json");
    if (sheets.contains(file)) return true;
    const nlohmann::json json = readJsonFile(file);
    if (json.is_null()) return false;
    // All values are read before the first frame is kept, so a faulty file leaves no frames
    // behind.
    try {
        const auto image = openPicture(folderOf(file) + json.at("image").get<std::string>());
        const Size frame{json.at("frame").at(0).get<double>(), json.at("frame").at(1).get<double>()};
        const int columns = std::max(1, json.at("columns").get<int>());
        const std::string names = json.at("names").get<std::string>();
        const int count = std::clamp(json.at("count").get<int>(), 0, 10000);
        const bool swings = json.value("swings", false);
        const std::size_t number = names.find("%d");
        if (!image || number == std::string::npos) {
            logLine(file + (image ? ": \"names\" lacks its %d" : ": its image can't be read"));
            return false;
        }
        for (int i = 0; i < count; ++i) {
            // Swinging goes there and back: a count of 8 shows 0 1 2 3 4 3 2 1, so the image needs
            // only five drawings.
            const int drawn = swings ? std::min(i, count - i) : i;
            // With 4 columns, drawing 6 lies in column 2 of row 1, both counted from 0.
            const Rect place{drawn % columns * frame.width, drawn / columns * frame.height, frame.width, frame.height};
            const std::string name = names.substr(0, number) + std::to_string(i + 1) + names.substr(number + 2);
            keepPicture(name, std::make_shared<Picture>(image, place));
        }
        // The frames' pixels are in the sheet's levels, and makeRoom reaches those only through
        // the cache.
        keepPicture(file, image);
    } catch (const nlohmann::json::exception& fault) {
        logLine(file + ": " + fault.what());
        return false;
    }
    // Noted only on success, so a sheet that failed is read again at the next call.
    sheets.insert(file);
    return true;
}

std::size_t pictureMemory()
{
    std::set<const Picture*> counted;   // one may go by several names
    std::size_t bytes = 0;
    for (const auto& [name, picture] : cache) {
        if (counted.insert(picture.get()).second) bytes += picture->memory();
    }
    return bytes;
}

void makeRoom(Textures& textures)
{
    // One call either drops pixels or moves them, not both.
    if (textures.crowded() && textures.grown()) {
        letGlyphsGo(textures);
        letPicturesGo(textures);
        textures.settle();
    } else if (textures.startMoving()) {
        for (const auto& [name, picture] : cache) {
            for (Picture::Level& level : picture->painted(textures)) textures.move(level.region);
        }
        moveGlyphs(textures);
        textures.endMoving();
    }
}

void forgetPictures()
{
    cache.clear();
    // Both must go together: with its name still in here, loadSheet would answer true for frames
    // that are gone.
    sheets.clear();
}

}  // namespace engine
