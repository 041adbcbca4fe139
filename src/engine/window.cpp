/*
 * Opens what the game is drawn on and keeps the mapping between the scene's points and the
 * target's pixels. open() tries a window and, when headless, falls back to a surface in memory;
 * driverStarted() then makes the texture store, and fit() works out the mapping. renewDriver()
 * repeats that second half with a new SDL renderer. Places in the window are turned into points by
 * the inverse of the same mapping, so fit() has to run again when the output changes its size.
 */
#include "engine/log.h"
#include "engine/renderer.h"
#include "engine/textures.h"

#include <SDL.h>
#include <SDL_image.h>
#ifdef __GLIBC__
#include <malloc.h>
#endif

#include <algorithm>
#include <cmath>

namespace engine {

// The renderer's side towards the screen: a window, a hidden one without a display, or plain memory.
bool Renderer::open(const std::string& title, bool headless)
{
    if (target) return true;
#ifdef __GLIBC__
    mallopt(M_MMAP_THRESHOLD, 256 * 1024);      // the memory of pictures goes back to the system with them
#endif
    const int width = static_cast<int>(std::lround(points.width * pixelsPerPoint));
    const int height = static_cast<int>(std::lround(points.height * pixelsPerPoint));
    // SDL reads these hints while it starts and while it creates the renderer, so they are set
    // before both.
    if (headless) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
    const bool started = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    const std::string driver = started ? SDL_GetCurrentVideoDriver() : "";
    if (!headless && (!started || driver == "offscreen" || driver == "dummy")) {
        logLine("no window: there is no display");
        return false;
    }
    if (started) {
        const Uint32 flags = headless ? SDL_WINDOW_HIDDEN : SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
        window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
        if (window) target = SDL_CreateRenderer(window, -1, 0);
        // Holds the graphics driver in memory when the last window closes: loading it anew takes most of a second.
        static const int kept = window ? SDL_GL_LoadLibrary(nullptr) : -1;
        static_cast<void>(kept);
    }
    if (!target && !headless) {
        logLine(std::string("no window: ") + SDL_GetError());
        return false;
    }
    // Reached without a target when headless only. renewDriver() later tells by this surface that
    // it has to build a software renderer again.
    if (!target) {
        surface = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32);
        if (surface) target = SDL_CreateSoftwareRenderer(surface);
    }
    if (!target) {
        logLine(std::string("nothing to draw on: ") + SDL_GetError());
        return false;
    }
    driverStarted(!headless);
    return true;
}

void Renderer::driverStarted(bool watched)
{
    SDL_RendererInfo info;
    software = SDL_GetRendererInfo(target, &info) == 0 && (info.flags & SDL_RENDERER_SOFTWARE);
    textures = std::make_unique<Textures>(target, watched);
    fit();
}

void Renderer::renewTextures()
{
    if (target) textures = std::make_unique<Textures>(target, textures->watched);
}

void Renderer::renewDriver()
{
    // The textures go before the renderer: SDL_DestroyRenderer frees those that belong to it, and
    // their owner would be left with dead handles. The flag is read first, as it goes with them.
    if (!target) return;
    const bool watched = textures->watched;
    textures = nullptr;
    SDL_DestroyRenderer(target);
    target = surface ? SDL_CreateSoftwareRenderer(surface) : SDL_CreateRenderer(window, -1, 0);
    if (target) driverStarted(watched);
    else logLine(std::string("the lost graphics device can't be replaced: ") + SDL_GetError());
}

void Renderer::fit()
{
    int width = 0, height = 0;
    // A failed query or an empty output keeps the former mapping.
    if (SDL_GetRendererOutputSize(target, &width, &height) != 0 || width <= 0 || height <= 0) return;
    // The smaller scale shows the whole scene, centred between bars. 960 x 640 points on 1920 x
    // 1080 pixels give min(2, 1.6875) = 1.6875, left 150 and top 0. The scene's y points up and
    // the pixels' y down: y 0 lands on pixel row 1080, y 640 on row 0.
    const double scale = std::min(width / points.width, height / points.height);
    const double left = std::floor((width - points.width * scale) / 2);
    const double top = std::floor((height - points.height * scale) / 2);
    toPixels = {scale, 0, 0, -scale, left, top + points.height * scale};
    visible = {left, top, left + std::round(points.width * scale), top + std::round(points.height * scale)};
}

void Renderer::show()
{
    if (target) SDL_RenderPresent(target);
}

Vec Renderer::pointOfShare(double x, double y) const
{
    int width = 0, height = 0;
    if (!target || SDL_GetRendererOutputSize(target, &width, &height) != 0) return {};
    return toPixels.inverse().apply({x * width, y * height});
}

Vec Renderer::pointAt(double windowX, double windowY) const
{
    // Window units can differ from output pixels on dense displays, so the place is passed on as a
    // share of the window. Without a window the size stays 1 x 1 and the arguments count as shares
    // themselves.
    int width = 1, height = 1;
    if (window) SDL_GetWindowSize(window, &width, &height);
    return pointOfShare(windowX / std::max(1, width), windowY / std::max(1, height));
}

bool Renderer::saveScreenshot(const std::string& pngFile)
{
    int width = 0, height = 0;
    if (!target || SDL_GetRendererOutputSize(target, &width, &height) != 0) return false;
    // The clip stays off afterwards: drawing that needs one has to set it again.
    SDL_RenderSetClipRect(target, nullptr);
    SDL_Surface* picture = SDL_CreateRGBSurfaceWithFormat(0, width, height, 24, SDL_PIXELFORMAT_RGB24);
    const bool saved = picture && SDL_RenderReadPixels(target, nullptr, SDL_PIXELFORMAT_RGB24, picture->pixels, picture->pitch) == 0
                       && IMG_SavePNG(picture, pngFile.c_str()) == 0;
    if (!saved) logLine(pngFile + ": the screenshot can't be saved: " + SDL_GetError());
    SDL_FreeSurface(picture);
    return saved;
}

}  // namespace engine
