#pragma once

#include <cstddef>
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
    int generation() const { return number; }  // regions of an earlier window are gone
    Region add(SDL_Surface* picture);          // any format; too large for the driver: nothing
    void remove(const Region& region);         // a shared texture is used again once nothing is left on it
    // Pure white on this texture when it is a shared one, else on any shared one.
    Region white(SDL_Texture* preferred);

private:
    struct Shelf {
        int y, height, used;
    };
    struct Page {
        SDL_Texture* texture = nullptr;
        std::vector<Shelf> shelves;
        int below = 0;                         // the first free row
        int regions = 0;
    };
    Page& openPage();
    static bool findRoom(Page& page, int width, int height, int& x, int& y);
    static Region regionAt(SDL_Texture* texture, int x, int y, int width, int height);

    SDL_Renderer* renderer;
    int number;
    std::vector<Page> pages;
};

}  // namespace engine
