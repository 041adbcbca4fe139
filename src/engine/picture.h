#pragma once

#include "engine/geometry.h"
#include "engine/textures.h"

#include <array>
#include <future>
#include <memory>
#include <span>
#include <string>
#include <utility>

struct SDL_Surface;

namespace engine {

// A file, or one frame of a sheet. Only its size is read at once; pixels are made when it is first drawn, in steps of
// sharpness (each twice the last), so that drawings are sharp at every zoom and photos do not flicker when small.
class Picture
{
public:
    Picture(std::string file, Size size, bool soft = false) : file(std::move(file)), extent(size), soft(soft) {}
    Picture(std::shared_ptr<const Picture> sheet, Rect frame)   // frame: points from the sheet's upper left corner
        : extent{frame.width, frame.height}, sheet(std::move(sheet)), frame(frame) {}
    Picture(SDL_Surface* made, double pixelsPerPoint);          // takes over the surface
    ~Picture();
    Picture(const Picture&) = delete;
    Picture& operator=(const Picture&) = delete;

    Size size() const { return extent; }                        // points
    // `sharpness`: pixels a point wanted; `base`: those of a picture drawn at its own size.
    Region region(Textures& textures, double sharpness, double base) const;
    SDL_Surface* paint(double pixelsPerPoint) const;            // new pixels, for the caller to free; unreadable: null
    bool solidAt(Vec point) const;                              // points from the lower left corner
    Rect paintedArea() const;                                   // without the clear border; y up
    std::size_t memory() const;
    // What it has on the textures, at one of its sharpnesses, and the frame that showed it last.
    struct Level {
        Region region;
        int seen = 0;
    };
    std::span<Level> painted(const Textures& textures) const;
    const Picture* sheetOfFrame() const { return sheet.get(); } // none: a picture of its own

private:
    std::pair<int, int> pixelsAt(double pixelsPerPoint) const;
    bool paintBeside(double pixelsPerPoint) const;              // a large one on a thread of its own; true: not ready yet
    static constexpr int sharpest = 2, levelCount = 6;          // levels 2 to -3: four times to an eighth
    std::string file;
    Size extent;
    bool soft = false;                                          // never drawn sharper than at its own size
    std::shared_ptr<const Picture> sheet;
    Rect frame;
    SDL_Surface* made = nullptr;
    mutable std::array<Level, levelCount> levels;
    mutable int window = 0;                                     // of the levels
    mutable bool broken = false;
    struct Answer {                                             // the same is asked frame after frame
        double sharpness = 0, base = 0;
        int generation = 0;                                     // of the textures
        Level* level = nullptr;                                 // a sheet's frames share those of the sheet
        Region region;
        bool fits(const Textures& textures, double sharpness_, double base_) const
        {
            return sharpness == sharpness_ && base == base_ && generation == textures.generation();
        }
    };
    mutable Answer latest;
    mutable std::future<std::shared_ptr<SDL_Surface>> beside;
};

// The shared cache.
std::shared_ptr<const Picture> keepPicture(const std::string& name, std::shared_ptr<const Picture> picture);
std::shared_ptr<const Picture> keptPicture(const std::string& name);

// Before a frame: when the textures are full, pictures and glyphs go that have not been seen for long, first those that no
// node holds. They are painted anew when they next show.
void makeRoom(Textures& textures);

}  // namespace engine
