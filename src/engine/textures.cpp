/*
 * Puts pictures on textures and hands out regions that say where they lie. Small pictures get a
 * border and a place on a shared page, large ones a texture of their own. What is removed waits in
 * a list until beginFrame() frees it and raises the generation, by which keepers of regions notice
 * that theirs may be gone. After settle(), the sequence startMoving(), move() for the regions and
 * endMoving() can empty the least filled page into the others.
 */
#include "engine/textures.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <utility>

namespace engine {
namespace {

constexpr int pageSize = 2048;
constexpr int largestShared = 640;
constexpr int whiteSize = 8;

std::size_t bytesOf(int width, int height)
{
    // Four bytes a pixel. The factors are widened before they are multiplied, so that the product
    // is not formed in int.
    return 4 * static_cast<std::size_t>(width) * static_cast<std::size_t>(height);
}

// A frame of one pixel that repeats the picture's edge: neighbours never shine through when it is drawn between pixels.
SDL_Surface* withBorder(SDL_Surface* picture)
{
    SDL_Surface* result = SDL_CreateRGBSurfaceWithFormat(0, picture->w + 2, picture->h + 2, 32, SDL_PIXELFORMAT_RGBA32);
    if (!result) return nullptr;
    for (int y = 0; y < result->h; ++y) {
        // The first and last rows are taken twice: for a picture 10 high, rows 0 to 11 of the
        // result read 0, 0, 1 and so on to 9, 9.
        const int from = std::clamp(y - 1, 0, picture->h - 1);
        auto* source = reinterpret_cast<const Uint32*>(static_cast<const Uint8*>(picture->pixels) + from * picture->pitch);
        auto* target = reinterpret_cast<Uint32*>(static_cast<Uint8*>(result->pixels) + y * result->pitch);
        std::memcpy(target + 1, source, static_cast<std::size_t>(picture->w) * 4);
        target[0] = source[0];
        target[result->w - 1] = source[picture->w - 1];
    }
    return result;
}

// Clear pixels take the colour of their neighbours, which shows where the picture is drawn between pixels.
void spreadColours(SDL_Surface* picture)
{
    auto row = [picture](int y) { return static_cast<Uint8*>(picture->pixels) + y * picture->pitch; };
    for (int y = 0; y < picture->h; ++y) {
        for (int x = 0; x < picture->w; ++x) {
            Uint8* pixel = row(y) + x * 4;
            // The alpha stays 0 when the colour is filled in, so a pixel treated earlier is not
            // taken for a coloured neighbour later. That is why the work can be done in place, and
            // why the colour spreads by one pixel.
            if (pixel[3] != 0) continue;
            int sum[3] = {0, 0, 0}, count = 0;
            for (int ny = std::max(0, y - 1); ny <= std::min(picture->h - 1, y + 1); ++ny) {
                for (int nx = std::max(0, x - 1); nx <= std::min(picture->w - 1, x + 1); ++nx) {
                    const Uint8* other = row(ny) + nx * 4;
                    if (other[3] == 0) continue;
                    for (int i = 0; i < 3; ++i) sum[i] += other[i];
                    ++count;
                }
            }
            if (count == 0) continue;
            for (int i = 0; i < 3; ++i) pixel[i] = static_cast<Uint8>(sum[i] / count);
        }
    }
}

// Where a region and its border lie on a shared texture.
SDL_Rect borderedArea(const Region& region)
{
    // The way back from regionAt() for a region on a page. A picture 30 wide in a place at x = 100
    // has its left edge at 101 / 2048; this gives 100 again, and a width of 32 with the border.
    const auto pixel = [](float share) { return static_cast<int>(std::lround(share * pageSize)); };
    return {pixel(region.left) - 1, pixel(region.top) - 1, region.width + 2, region.height + 2};
}

Textures* living = nullptr;
// Counts on across windows, so that a new object's generation differs from those an earlier one
// had.
int lastNumber = 0;

}  // namespace

// The generation starts from the number, which therefore has to be declared before it.
Textures::Textures(SDL_Renderer* renderer, bool watched) : watched(watched), renderer(renderer), number(++lastNumber), latest(number)
{
    living = this;
}

Textures* Textures::present()
{
    return living;
}

Textures::~Textures()
{
    if (living == this) living = nullptr;
    for (Page& page : pages) SDL_DestroyTexture(page.texture);
    for (SDL_Texture* texture : single) SDL_DestroyTexture(texture);
}

Region Textures::regionAt(SDL_Texture* texture, int x, int y, int width, int height)
{
    int textureWidth = 1, textureHeight = 1;
    SDL_QueryTexture(texture, nullptr, nullptr, &textureWidth, &textureHeight);
    const float w = static_cast<float>(textureWidth), h = static_cast<float>(textureHeight);
    return {texture, static_cast<float>(x) / w, static_cast<float>(y) / h, static_cast<float>(x + width) / w,
            static_cast<float>(y + height) / h, width, height};
}

Textures::Page& Textures::openPage()
{
    // It must be a render target because move() draws regions from another page onto it.
    Page page{SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, pageSize, pageSize), Shelves(pageSize)};
    // Taken before any picture, so that none is laid over the white that white() points to.
    page.shelves.take(whiteSize, whiteSize);                // the upper left corner
    if (page.texture) {
        SDL_SetTextureScaleMode(page.texture, SDL_ScaleModeLinear);
        const std::vector<Uint32> white(whiteSize * whiteSize, 0xFFFFFFFF);
        const SDL_Rect corner{0, 0, whiteSize, whiteSize};
        SDL_UpdateTexture(page.texture, &corner, white.data(), whiteSize * 4);
        bytes += bytesOf(pageSize, pageSize);
    }
    pages.push_back(std::move(page));
    return pages.back();
}

Region Textures::add(SDL_Surface* picture)
{
    if (!picture || picture->w <= 0 || picture->h <= 0) return {};
    SDL_Surface* pixels = SDL_ConvertSurfaceFormat(picture, SDL_PIXELFORMAT_RGBA32, 0);
    if (!pixels) return {};
    // Before the border is made, so that the border repeats the corrected colours.
    spreadColours(pixels);
    Region result;
    // Measured without the border: a side of 640 still goes to a page and takes 642 pixels there.
    if (std::max(pixels->w, pixels->h) > largestShared) {
        if (SDL_Texture* own = SDL_CreateTextureFromSurface(renderer, pixels)) {
            SDL_SetTextureScaleMode(own, SDL_ScaleModeLinear);
            single.insert(own);
            result = regionAt(own, 0, 0, pixels->w, pixels->h);
            bytes += bytesOf(pixels->w, pixels->h);
        }
    } else if (SDL_Surface* bordered = withBorder(pixels)) {
        Page* page = nullptr;
        std::optional<Shelves::Place> place;
        for (std::size_t i = 0; i < pages.size() && !place; ++i) {
            page = &pages[i];
            place = page->shelves.take(bordered->w, bordered->h);
        }
        if (!place) {
            // The place is used unchecked below, which relies on an empty page having room for at
            // most 642 by 642 pixels beside the white corner.
            page = &openPage();
            place = page->shelves.take(bordered->w, bordered->h);
        }
        if (page->texture) {
            const auto [x, y] = *place;
            const SDL_Rect area{x, y, bordered->w, bordered->h};
            SDL_UpdateTexture(page->texture, &area, bordered->pixels, bordered->pitch);
            ++page->regions;
            page->filled += bordered->w * bordered->h;
            // The region leaves the border out; borderedArea() adds it again when the place is
            // given back.
            result = regionAt(page->texture, x + 1, y + 1, pixels->w, pixels->h);
        }
        SDL_FreeSurface(bordered);
    }
    SDL_FreeSurface(pixels);
    // This counts the pictures themselves, while the other sum counts whole textures. An empty
    // region adds 0.
    used += bytesOf(result.width, result.height);
    return result;
}

void Textures::remove(const Region& region)
{
    if (!region) return;
    // A region may be handed in once: a second time would lower its page's count again and could
    // destroy the page under other pictures.
    removed.push_back(region);
    used -= bytesOf(region.width, region.height);
}

void Textures::beginFrame()
{
    ++frames;
    spent = 0;
    // One step for the whole batch, however many regions go.
    if (!removed.empty()) latest = ++lastNumber;
    for (const Region& region : std::exchange(removed, {})) free(region);
}

Textures::Page* Textures::pageOf(const Region& region)
{
    const auto page = std::ranges::find(pages, region.texture, &Page::texture);
    return page == pages.end() ? nullptr : &*page;
}

void Textures::free(const Region& region)
{
    Page* page = pageOf(region);
    if (!page) {
        single.erase(region.texture);
        SDL_DestroyTexture(region.texture);
        // The page's count has been lowered by the test above. With the last region the whole
        // texture goes, so its shelves need no tidying.
        bytes -= bytesOf(region.width, region.height);
    } else if (--page->regions > 0) {
        const SDL_Rect area = borderedArea(region);
        page->shelves.giveBack({area.x, area.y}, area.w);
        page->filled -= area.w * area.h;
    } else {
        SDL_DestroyTexture(page->texture);
        bytes -= bytesOf(pageSize, pageSize);
        // Later pages move up, so pointers and references to pages do not outlive this call.
        pages.erase(pages.begin() + (page - pages.data()));
    }
}

void Textures::settle()
{
    usedBefore = used;
    scattered = true;
}

bool Textures::startMoving()
{
    // One attempt for each settle(): without new gaps another search would be wasted.
    if (!std::exchange(scattered, false)) return false;
    constexpr double spare = 1.3;               // textures; shelves are never quite full
    constexpr double whole = double(pageSize) * pageSize;
    double room = 0;
    for (const Page& page : pages) room += whole - page.filled;
    // Pages filled to 0.3 and 0.3 leave room for 1.4 pages, enough to give one up; 0.4 and 0.4
    // leave 1.2, too little. A single page has at most 1.0 and stays, and without pages the search
    // for the emptiest is not reached.
    if (room < spare * whole) return false;
    leaving = std::ranges::min_element(pages, {}, &Page::filled)->texture;
    return true;
}

void Textures::move(Region& region)
{
    if (!region || region.texture != leaving) return;
    const SDL_Rect from = borderedArea(region);
    for (Page& page : pages) {
        if (page.texture == leaving) continue;
        const auto place = page.shelves.take(from.w, from.h);
        if (!place) continue;
        const SDL_Rect to{place->x, place->y, from.w, from.h};
        // The pixels are to be copied with their alpha, not blended with what the target holds.
        SDL_SetTextureBlendMode(leaving, SDL_BLENDMODE_NONE);
        SDL_SetRenderTarget(renderer, page.texture);
        SDL_RenderCopy(renderer, leaving, &from, &to);
        ++page.regions;
        page.filled += to.w * to.h;
        // The caller's region is replaced first, then the old one is freed. That may erase the
        // emptied page and shift the others, so the loop must not go on with its reference. A
        // region that fits nowhere else keeps its place.
        free(std::exchange(region, regionAt(page.texture, to.x + 1, to.y + 1, region.width, region.height)));
        return;
    }
}

void Textures::endMoving()
{
    SDL_SetRenderTarget(renderer, nullptr);
    leaving = nullptr;
    // Copies of a moved region still point to the old place; the new generation makes their
    // keepers ask again.
    latest = ++lastNumber;
}

Region Textures::white(SDL_Texture* preferred)
{
    if (pages.empty()) openPage();
    const Page* page = &pages.front();
    for (const Page& one : pages) {
        if (one.texture == preferred) page = &one;
    }
    // A single point in the middle of the white corner: linear filtering around it meets nothing
    // but white. It is not counted among the page's regions and so must not go to remove().
    Region region = regionAt(page->texture, whiteSize / 2, whiteSize / 2, 0, 0);
    region.width = region.height = 1;
    return region;
}

SDL_Surface* shrink(SDL_Surface* picture, int width, int height)
{
    SDL_Surface* result = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32);
    for (int y = 0; result && y < height; ++y) {
        // Neighbouring blocks meet without gap or overlap: 5 rows made into 2 give rows 0 to 1 and
        // 2 to 4. At least one row is read, even when the result is the larger one.
        const int top = y * picture->h / height, bottom = std::max(top + 1, (y + 1) * picture->h / height);
        for (int x = 0; x < width; ++x) {
            const int left = x * picture->w / width, right = std::max(left + 1, (x + 1) * picture->w / width);
            unsigned sum[4] = {0, 0, 0, 0};
            for (int sy = top; sy < bottom; ++sy) {
                auto* pixel = static_cast<const Uint8*>(picture->pixels) + sy * picture->pitch + left * 4;
                for (int sx = left; sx < right; ++sx, pixel += 4) {
                    // Colours are weighted by alpha, so that clear pixels do not tint the edge. An
                    // opaque red pixel and a clear black one give red 255 * 255 / 255 = 255, with
                    // an alpha of 127.
                    for (int i = 0; i < 3; ++i) sum[i] += static_cast<unsigned>(pixel[i]) * pixel[3];
                    sum[3] += pixel[3];
                }
            }
            Uint8* target = static_cast<Uint8*>(result->pixels) + y * result->pitch + x * 4;
            for (int i = 0; i < 3; ++i) target[i] = static_cast<Uint8>(sum[3] ? sum[i] / sum[3] : 0);
            target[3] = static_cast<Uint8>(sum[3] / static_cast<unsigned>((bottom - top) * (right - left)));
        }
    }
    return result;
}

}  // namespace engine
