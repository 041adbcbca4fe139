#pragma once

#include "engine/shelves.h"

#include <cstddef>
#include <set>
#include <vector>

struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Texture;

namespace engine {

// A place on a texture. u grows to the right, v downward.
struct Region {
    SDL_Texture* texture = nullptr;
    float left = 0, top = 0, right = 0, bottom = 0;
    int width = 0, height = 0;                 // pixels
    explicit operator bool() const { return texture != nullptr; }
};

// A smaller copy of an RGBA picture. Averages whole blocks: sharper than letting the graphics chip pick single pixels.
SDL_Surface* shrink(SDL_Surface* picture, int width, int height);

// Small pictures and glyphs share a few large textures, so that most of a frame is drawn at once.
class Textures
{
public:
    // On a screen that somebody watches a picture may stay less sharp for a frame rather than hold it up.
    Textures(SDL_Renderer* renderer, bool watched);
    const bool watched;
    ~Textures();
    Textures(const Textures&) = delete;
    Textures& operator=(const Textures&) = delete;
    double spent = 0;                          // seconds of this frame, on pictures that could have waited
    static Textures* present();                // those of the window that is open
    int window() const { return number; }      // regions of an earlier one are gone
    int generation() const { return latest; }  // grows whenever regions have gone: whoever keeps some asks again
    int frame() const { return frames; }
    void beginFrame();                         // no quad may wait for its texture then
    std::size_t memory() const { return bytes; }   // what the driver holds

    // --- for makeRoom()
    void setAllowance(std::size_t all) { allowance = all; usedBefore = 0; }   // bytes for all regions
    bool crowded() const { return used > allowance; }
    bool grown() const { return used > usedBefore; }       // since settle()
    void settle();                             // whatever may go has gone
    // Then, if the shared textures have room enough for one less, its regions move to the others.
    bool startMoving();
    void move(Region& region);
    void endMoving();

    // --- for whoever has something to draw
    Region add(SDL_Surface* picture);          // any format; too large for the driver: nothing
    void remove(const Region& region);         // at the next frame's begin: until then a quad may wait for it
    // Pure white on this texture when it is a shared one, else on any shared one.
    Region white(SDL_Texture* preferred);

private:
    struct Page {
        SDL_Texture* texture = nullptr;
        Shelves shelves;
        int regions = 0, filled = 0;           // filled: pixels
    };
    Page& openPage();
    Page* pageOf(const Region& region);        // none: it has a texture of its own
    void free(const Region& region);
    static Region regionAt(SDL_Texture* texture, int x, int y, int width, int height);

    SDL_Renderer* renderer;
    int number, latest, frames = 0;
    std::size_t allowance = 120'000'000;
    std::size_t bytes = 0, used = 0, usedBefore = 0;
    std::vector<Page> pages;
    std::set<SDL_Texture*> single;             // large pictures have one each
    std::vector<Region> removed;
    bool scattered = false;                    // there are gaps from what has gone
    SDL_Texture* leaving = nullptr;            // the shared one whose regions move
};

}  // namespace engine
