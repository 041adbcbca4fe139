/*
 * Makes the pixels of a picture when they are first needed and keeps them on the textures at
 * several sharpnesses. region is the way in for drawing: it repeats its last answer, passes a
 * frame on to its sheet, or picks a level and has it painted, unless the time for this frame is
 * spent and the picture can wait. solidAt and paintedArea paint small copies of their own and
 * leave the levels alone. The state behind Curtain is shared by all pictures, so a single one that
 * waits makes mayOpen answer false.
 */
#include "engine/picture.h"

#include "engine/log.h"
#include "engine/pictures.h"
#include "engine/processorTime.h"
#include "engine/services.h"

#include <SDL.h>
#include <SDL_image.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <utility>

namespace engine {
namespace {

constexpr double mostPixels = 4096;              // along a side
constexpr double rough = 0.25;                   // pixels a point: enough to tell where a picture shows
constexpr double secondsForSharpening = 0.004;   // in a frame; until then the next best level shows
constexpr double secondsBehindCurtain = 0.04;
constexpr int mostAtOnce = 1'500'000;            // pixels of a drawing: more takes longer than a frame may

bool isDrawing(const std::string& file)
{
    return file.ends_with(".svg");
}

// Takes over the surface it gets: if a converted one replaces it, the old one is freed. Null
// passes through, so a failed load can go straight in.
SDL_Surface* asRgba(SDL_Surface* picture)
{
    if (!picture || picture->format->format == SDL_PIXELFORMAT_RGBA32) return picture;
    SDL_Surface* converted = SDL_ConvertSurfaceFormat(picture, SDL_PIXELFORMAT_RGBA32, 0);
    SDL_FreeSurface(picture);
    return converted;
}

SDL_Surface* paintDrawing(const std::string& bytes, int width, int height)
{
    SDL_RWops* stream = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
    SDL_Surface* picture = IMG_LoadSizedSVG_RW(stream, width, height);
    // IMG_LoadSizedSVG_RW leaves its stream open.
    SDL_RWclose(stream);
    return asRgba(picture);
}

int curtains = 0;
bool postponed = false;                          // a picture behind a curtain waits for a later frame

}  // namespace

Curtain::Curtain()
{
    ++curtains;
    // Set from the start, so the first mayOpen answers false even when no picture has been asked
    // for yet.
    postponed = true;
}

Curtain::~Curtain()
{
    --curtains;
}

bool Curtain::mayOpen()
{
    return !std::exchange(postponed, false);
}

Picture::Picture(SDL_Surface* made_, double pixelsPerPoint) : made(asRgba(made_))
{
    if (made) extent = {made->w / pixelsPerPoint, made->h / pixelsPerPoint};
}

Picture::~Picture()
{
    if (Textures* textures = Textures::present()) {
        for (const Level& level : painted(*textures)) textures->remove(level.region);
    }
    if (made) SDL_FreeSurface(made);
}

std::span<Picture::Level> Picture::painted(const Textures& textures) const
{
    // Regions belong to one window, so the levels start empty when its number changes. Go through
    // here before using them.
    if (window != textures.window()) levels = {};
    window = textures.window();
    return levels;
}

std::pair<int, int> Picture::pixelsAt(double pixelsPerPoint) const
{
    // The longer side is held to 4096 pixels: 1000 by 500 points at 8 pixels a point drop to 4.096
    // and give 4096 by 2048.
    const double sharpness = std::min(pixelsPerPoint, mostPixels / std::max({extent.width, extent.height, 1.0}));
    const auto pixels = [sharpness](double points) { return std::max(1, static_cast<int>(std::lround(points * sharpness))); };
    return {pixels(extent.width), pixels(extent.height)};
}

bool Picture::paintBeside(double pixelsPerPoint) const
{
    const auto [width, height] = pixelsAt(pixelsPerPoint);
    if (!isDrawing(file) || width * height <= mostAtOnce) return false;
    if (!beside.valid()) {
        // The thread gets its own copy of the bytes and the size and doesn't touch the picture.
        // While beside is valid no second job starts, even for another size, so region has to
        // check the size of the result.
        beside = std::async(std::launch::async, [bytes = readFile(file).value_or(""), width, height] {
            return std::shared_ptr<SDL_Surface>(paintDrawing(bytes, width, height), SDL_FreeSurface);
        });
    }
    return beside.wait_for(std::chrono::seconds(0)) != std::future_status::ready;
}

SDL_Surface* Picture::paint(double pixelsPerPoint) const
{
    if (sheet) {
        SDL_Surface* whole = sheet->paint(pixelsPerPoint);
        if (!whole) return nullptr;
        // The sheet may come out at another sharpness than asked, so the scale is taken from its
        // real pixels.
        const double x = whole->w / sheet->extent.width, y = whole->h / sheet->extent.height;
        SDL_Rect area{static_cast<int>(frame.x * x), static_cast<int>(frame.y * y),
                      std::max(1, static_cast<int>(std::lround(frame.width * x))),
                      std::max(1, static_cast<int>(std::lround(frame.height * y)))};
        SDL_Surface* cut = SDL_CreateRGBSurfaceWithFormat(0, area.w, area.h, 32, SDL_PIXELFORMAT_RGBA32);
        // Without this the blit would blend onto the clear surface instead of copying colour and
        // alpha as they are.
        SDL_SetSurfaceBlendMode(whole, SDL_BLENDMODE_NONE);
        SDL_BlitSurface(whole, &area, cut, nullptr);
        SDL_FreeSurface(whole);
        return cut;
    }
    const auto [width, height] = pixelsAt(pixelsPerPoint);
    SDL_Surface* picture = nullptr;
    if (made) {
        picture = SDL_DuplicateSurface(made);
    } else if (const auto bytes = readFile(file)) {
        if (isDrawing(file)) picture = paintDrawing(*bytes, width, height);
        else picture = asRgba(IMG_Load_RW(SDL_RWFromConstMem(bytes->data(), static_cast<int>(bytes->size())), 1));
    }
    // Photos and ready-made surfaces keep their own pixels unless half the width or less will do:
    // 800 pixels stay for a wanted 500 and shrink for 400.
    if (picture && !isDrawing(file) && (width <= picture->w / 2 || picture->w > mostPixels || picture->h > mostPixels)) {
        SDL_Surface* small = shrink(picture, width, height);
        SDL_FreeSurface(picture);
        picture = small;
    }
    return picture;
}

bool Picture::solidAt(Vec point) const
{
    constexpr Uint8 solid = 128;
    SDL_Surface* pixels = paint(rough);
    if (!pixels) return false;
    const int x = static_cast<int>(point.x / extent.width * pixels->w);
    // Rows run down while points run up: 40 points make 10 rows, and a point at height 8 falls
    // into row 7.
    const int y = pixels->h - 1 - static_cast<int>(point.y / extent.height * pixels->h);
    const bool inside = point.x >= 0 && point.y >= 0 && x < pixels->w && y >= 0;
    const bool result = inside && static_cast<const Uint8*>(pixels->pixels)[y * pixels->pitch + 4 * x + 3] >= solid;
    SDL_FreeSurface(pixels);
    return result;
}

Rect Picture::paintedArea() const
{
    constexpr Uint8 seen = 40;
    SDL_Surface* pixels = paint(rough);
    if (!pixels) return {0, 0, extent.width, extent.height};
    // right and bottom lie one past the last visible pixel, so right stays 0 only when nothing is
    // visible; the whole box is the answer then.
    int left = pixels->w, right = 0, top = pixels->h, bottom = 0;
    for (int y = 0; y < pixels->h; ++y) {
        const auto* row = static_cast<const Uint8*>(pixels->pixels) + y * pixels->pitch;
        for (int x = 0; x < pixels->w; ++x) {
            if (row[4 * x + 3] < seen) continue;
            left = std::min(left, x);
            right = std::max(right, x + 1);
            top = std::min(top, y);
            bottom = std::max(bottom, y + 1);
        }
    }
    const double across = extent.width / pixels->w, up = extent.height / pixels->h;
    const int height = pixels->h;
    SDL_FreeSurface(pixels);
    if (right == 0) return {0, 0, extent.width, extent.height};
    // With 100 rows for 400 points, a bottom of 90 leaves 10 rows below it, so y is 40.
    return {left * across, (height - bottom) * up, (right - left) * across, (bottom - top) * up};
}

Region Picture::region(Textures& textures, double sharpness, double base) const
{
    if (latest.fits(textures, sharpness, base)) {
        // A repeated answer must mark its level too, or makeRoom would take it for unused.
        latest.level->seen = textures.frame();
        return latest.region;
    }
    if (sheet) {
        Region whole = sheet->region(textures, sharpness, base);
        if (!whole) return whole;
        const auto between = [](float from, float to, double share) {
            return from + (to - from) * static_cast<float>(share);
        };
        // Half a pixel inside, so the next frame never shows at the edge.
        const double halfX = 0.5 / whole.width, halfY = 0.5 / whole.height;
        Region part = whole;
        part.left = between(whole.left, whole.right, frame.x / sheet->extent.width + halfX);
        part.right = between(whole.left, whole.right, (frame.x + frame.width) / sheet->extent.width - halfX);
        part.top = between(whole.top, whole.bottom, frame.y / sheet->extent.height + halfY);
        part.bottom = between(whole.top, whole.bottom, (frame.y + frame.height) / sheet->extent.height - halfY);
        // Remembered only if the sheet's own answer is final. While the sheet shows a substitute,
        // the frame has to ask again.
        if (sheet->latest.fits(textures, sharpness, base)) latest = {sharpness, base, textures.generation(), sheet->latest.level, part};
        return part;
    }
    painted(textures);
    // A little over a level's sharpness still uses it: a button that grows by 5 % needs no new pixels.
    int level = 0;
    if (sharpness > 1.07 * base || sharpness < 0.5 * base) {
        // At base 2 a wanted 3 gives ceil(0.585 - 0.1) = 1, painted at 4 pixels a point; a wanted
        // 8 gives level 2. Photos, ready-made and soft pictures stop at level 0.
        level = static_cast<int>(std::ceil(std::log2(std::max(sharpness, 1e-3) / base) - 0.1));
        level = std::clamp(level, sharpest + 1 - levelCount, made || soft || !isDrawing(file) ? 0 : sharpest);
    }
    Level& wanted = levels[static_cast<std::size_t>(sharpest - level)];
    wanted.seen = textures.frame();
    if (wanted.region || broken) {
        latest = {sharpness, base, textures.generation(), &wanted, wanted.region};
        return wanted.region;
    }

    const auto other = std::ranges::find_if(levels, [](const Level& one) { return bool(one.region); });
    const bool canWait = curtains > 0 || (other != levels.end() && textures.watched);
    // The time is checked before painting, so one picture may overrun it. latest isn't updated on
    // this way out, so the next frame asks again.
    if (canWait && textures.spent >= (curtains > 0 ? secondsBehindCurtain : secondsForSharpening)) {
        postponed = true;
        if (other == levels.end()) return {};
        other->seen = textures.frame();
        return other->region;
    }
    const double wantedSharpness = base * std::exp2(level);
    if (curtains > 0 && paintBeside(wantedSharpness)) {
        postponed = true;
        return {};
    }
    const double start = processorTime();
    // get waits if the thread is still at work, and it empties beside, so a result is used once.
    // One of the wrong size is dropped and painted here instead.
    std::shared_ptr<SDL_Surface> picture = beside.valid() ? beside.get() : nullptr;
    if (!picture || std::pair(picture->w, picture->h) != pixelsAt(wantedSharpness)) picture.reset(paint(wantedSharpness), SDL_FreeSurface);
    if (picture) wanted.region = textures.add(picture.get());
    if (!wanted.region) {
        // One failure counts for all levels that are still empty: it is logged once and not tried
        // again.
        broken = true;
        logLine(file + ": this picture can't be drawn: " + SDL_GetError());
    }
    if (canWait) textures.spent += processorTime() - start;
    return wanted.region;
}

std::size_t Picture::memory() const
{
    std::size_t bytes = made ? static_cast<std::size_t>(made->w) * static_cast<std::size_t>(made->h) * 4 : 0;
    for (const Level& level : levels) {
        if (level.region) bytes += static_cast<std::size_t>(level.region.width) * static_cast<std::size_t>(level.region.height) * 4;
    }
    return bytes;
}

}  // namespace engine
