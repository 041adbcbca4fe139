#include "engine/textures.h"

#include <SDL.h>

#include <algorithm>
#include <cstring>

namespace engine {
namespace {

constexpr int pageSize = 2048;
constexpr int largestShared = 640;
constexpr int whiteSize = 8;

// A frame of one pixel that repeats the picture's edge: neighbours never shine through when it is drawn between pixels.
SDL_Surface* withBorder(SDL_Surface* picture)
{
    SDL_Surface* result = SDL_CreateRGBSurfaceWithFormat(0, picture->w + 2, picture->h + 2, 32, SDL_PIXELFORMAT_RGBA32);
    if (!result) return nullptr;
    for (int y = 0; y < result->h; ++y) {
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

Textures* living = nullptr;
int lastNumber = 0;

}  // namespace

Textures::Textures(SDL_Renderer* renderer, bool watched) : watched(watched), renderer(renderer), number(++lastNumber)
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
    // Single textures belong to the renderer, which frees them with itself.
    for (Page& page : pages) SDL_DestroyTexture(page.texture);
}

Region Textures::regionAt(SDL_Texture* texture, int x, int y, int width, int height)
{
    int textureWidth = 1, textureHeight = 1;
    SDL_QueryTexture(texture, nullptr, nullptr, &textureWidth, &textureHeight);
    const float w = static_cast<float>(textureWidth), h = static_cast<float>(textureHeight);
    return {texture, static_cast<float>(x) / w, static_cast<float>(y) / h, static_cast<float>(x + width) / w,
            static_cast<float>(y + height) / h, width, height};
}

bool Textures::findRoom(Page& page, int width, int height, int& x, int& y)
{
    Shelf* best = nullptr;
    for (Shelf& shelf : page.shelves) {
        const bool fits = shelf.height >= height && shelf.height <= height + height / 4 + 4
                          && shelf.used + width <= pageSize;
        if (fits && (!best || shelf.height < best->height)) best = &shelf;
    }
    if (!best) {
        if (page.below + height > pageSize) return false;
        page.shelves.push_back({page.below, height, 0});
        page.below += height;
        best = &page.shelves.back();
    }
    x = best->used;
    y = best->y;
    best->used += width;
    return true;
}

Textures::Page& Textures::openPage()
{
    Page page;
    page.texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, pageSize, pageSize);
    if (page.texture) {
        SDL_SetTextureScaleMode(page.texture, SDL_ScaleModeLinear);
        const std::vector<Uint32> white(whiteSize * whiteSize, 0xFFFFFFFF);
        const SDL_Rect corner{0, 0, whiteSize, whiteSize};
        SDL_UpdateTexture(page.texture, &corner, white.data(), whiteSize * 4);
    }
    page.shelves.push_back({0, whiteSize, whiteSize});
    page.below = whiteSize;
    pages.push_back(std::move(page));
    return pages.back();
}

Region Textures::add(SDL_Surface* picture)
{
    if (!picture || picture->w <= 0 || picture->h <= 0) return {};
    SDL_Surface* pixels = SDL_ConvertSurfaceFormat(picture, SDL_PIXELFORMAT_RGBA32, 0);
    if (!pixels) return {};
    spreadColours(pixels);
    Region result;
    if (std::max(pixels->w, pixels->h) > largestShared) {
        if (SDL_Texture* own = SDL_CreateTextureFromSurface(renderer, pixels)) {
            SDL_SetTextureScaleMode(own, SDL_ScaleModeLinear);
            result = regionAt(own, 0, 0, pixels->w, pixels->h);
        }
    } else if (SDL_Surface* bordered = withBorder(pixels)) {
        int x = 0, y = 0;
        Page* page = nullptr;
        for (Page& one : pages) {
            if (!page && findRoom(one, bordered->w, bordered->h, x, y)) page = &one;
        }
        if (!page) {
            page = &openPage();
            findRoom(*page, bordered->w, bordered->h, x, y);
        }
        if (page->texture) {
            const SDL_Rect area{x, y, bordered->w, bordered->h};
            SDL_UpdateTexture(page->texture, &area, bordered->pixels, bordered->pitch);
            ++page->regions;
            result = regionAt(page->texture, x + 1, y + 1, pixels->w, pixels->h);
        }
        SDL_FreeSurface(bordered);
    }
    SDL_FreeSurface(pixels);
    return result;
}

void Textures::remove(const Region& region)
{
    if (!region) return;
    auto page = std::find_if(pages.begin(), pages.end(), [&](const Page& one) { return one.texture == region.texture; });
    if (page == pages.end()) {
        SDL_DestroyTexture(region.texture);
    } else if (--page->regions == 0) {
        page->shelves.assign(1, {0, whiteSize, whiteSize});
        page->below = whiteSize;
    }
}

Region Textures::white(SDL_Texture* preferred)
{
    if (pages.empty()) openPage();
    const Page* page = &pages.front();
    for (const Page& one : pages) {
        if (one.texture == preferred) page = &one;
    }
    Region region = regionAt(page->texture, whiteSize / 2, whiteSize / 2, 0, 0);
    region.width = region.height = 1;
    return region;
}

SDL_Surface* shrink(SDL_Surface* picture, int width, int height)
{
    SDL_Surface* result = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32);
    for (int y = 0; result && y < height; ++y) {
        const int top = y * picture->h / height, bottom = std::max(top + 1, (y + 1) * picture->h / height);
        for (int x = 0; x < width; ++x) {
            const int left = x * picture->w / width, right = std::max(left + 1, (x + 1) * picture->w / width);
            unsigned sum[4] = {0, 0, 0, 0};
            for (int sy = top; sy < bottom; ++sy) {
                auto* pixel = static_cast<const Uint8*>(picture->pixels) + sy * picture->pitch + left * 4;
                for (int sx = left; sx < right; ++sx, pixel += 4) {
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
