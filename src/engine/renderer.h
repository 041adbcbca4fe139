#pragma once

#include "engine/batches.h"
#include "engine/geometry.h"

#include <array>
#include <functional>
#include <memory>
#include <string>
#include <vector>

struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Texture;
struct SDL_Window;

namespace engine {

class Node;
class Picture;
class TextBlock;
class Textures;
struct Region;
struct Slice;

// Draws the tree. The calls for Node::draw() take the node's own points and apply its place, tint, opacity and blending.
class Renderer
{
public:
    // --- for Node::draw()
    void fill(Rect area, Color color);
    void picture(const Picture& picture, Rect target, Color color = {});
    void picture(const Picture& picture, Rect target, const Slice& slice, Color color = {});   // nine-patch
    // Only a part of the picture; `part` in shares of it, from its lower left corner.
    void picturePart(const Picture& picture, Rect target, Rect part, Color color = {});
    void text(const TextBlock& text, Vec lowerLeft, Color color, Color outline = {0, 0, 0, 0}, double outlineWidth = 0);

    // What lies still in a node that only moves, like a map's ground: worked out once for a wider area, then shifted.
    // `draw` gets that area and must always draw the same there, until forget() is called.
    class Still;
    void still(Still& kept, Rect seen, const std::function<void(Rect)>& draw);

    // --- for App
    Renderer(Size points, double pixelsPerPoint);
    ~Renderer();
    bool open(const std::string& title, bool headless);      // false: no window and no surface to draw on
    bool isOpen() const { return target != nullptr; }
    void renewTextures();                                    // the driver has lost what was on them
    void renewDriver();                                      // it has lost the screen itself: nothing that it draws shows
    // Without painting, or while closed, every node's draw() is still called: lists and stacks arrange themselves there.
    void drawTree(Node* root, bool paint = true);
    void show();                                             // brings the frame to the window
    bool saveScreenshot(const std::string& pngFile);         // after drawTree(), before show()
    Vec pointAt(double windowX, double windowY) const;       // the scene's point at a place in the window
    Vec pointOfShare(double x, double y) const;              // 0 to 1, from the window's upper left corner

    // --- for measurements: what is sent to the graphics driver
    void recordBatches(std::vector<Batch>* into) { recorded = into; }    // of the latest frame; none: no more
    void joinBatches(bool join) { batches.joins = join; }
    SDL_Renderer* driver() const { return target; }

private:
    struct Look {                                            // what a node hands down to its subtree
        float r = 1, g = 1, b = 1, a = 1;
        friend bool operator==(const Look&, const Look&) = default;
    };
    void visit(Node& node, Look look);
    void driverStarted(bool watched);                        // by somebody, as Textures has it
    void fit();                                              // the scene into the window, by its smaller side
    const Affine& pixels();                                  // from the present node's points
    void quad(const Region& region, Rect target, std::uint32_t color);
    void send(SDL_Texture* texture, const Corner* corners);
    void flush();
    std::uint32_t mixed(Color color) const;
    Region regionOf(const Picture& picture, Rect target);
    bool outOfView(Rect area);                               // before any pixels are made for it
    void glyphs(const TextBlock& text, Vec lowerLeft, Color color, double outlineWidth);

    Size points;
    double pixelsPerPoint;
    SDL_Window* window = nullptr;
    SDL_Renderer* target = nullptr;
    SDL_Surface* surface = nullptr;                               // drawn on where no graphics driver is
    bool software = false;                                        // SDL paints by itself
    std::unique_ptr<Textures> textures;
    Affine toPixels;
    PixelBox visible, clip;
    bool painting = false;

    // the node that draws now
    Node* node = nullptr;
    Look look;
    bool pixelsKnown = false;
    Affine nodePixels;
    double nodeScale = 1;

    Batches batches;
    std::vector<int> order;                                  // in which a batch's corners make triangles
    SDL_Texture* latest = nullptr;                           // of the last quad
    std::vector<Batch>* recorded = nullptr;
    Still* keeping = nullptr;                                // takes the quads
};

class Renderer::Still
{
public:
    void forget() { quads.clear(); }

private:
    friend class Renderer;
    struct Quad {
        SDL_Texture* texture;
        PixelBox box;
        std::array<Corner, 4> corners;
    };
    std::vector<Quad> quads;
    Rect area;                                               // in the node's points
    Affine place;                                            // the node's when they were worked out
    Look look;
    int generation = 0, frame = 0;                           // of the textures, when it was drawn
    bool settled = false;                                    // no picture waited for its pixels
};

}  // namespace engine
