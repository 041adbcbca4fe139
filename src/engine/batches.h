#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <vector>

struct SDL_Texture;

namespace engine {

struct Corner {                                              // as SDL_Vertex
    float x, y;
    std::uint8_t r, g, b, a;
    float u, v;
};

struct PixelBox {
    double left = 0, top = 0, right = 0, bottom = 0;
    friend bool operator==(const PixelBox&, const PixelBox&) = default;
};

// What the quads of one call to the graphics driver have in common.
struct QuadKind {
    SDL_Texture* texture = nullptr;
    bool additive = false;
    PixelBox clip;
    friend bool operator==(const QuadKind&, const QuadKind&) = default;
};

class Batch
{
public:
    QuadKind kind;
    std::vector<Corner> corners;                             // four a quad

private:
    friend class Batches;
    bool touches(const PixelBox& box);

    std::vector<PixelBox> boxes;                             // of as many quads as somebody has asked about
    PixelBox whole;                                          // around these
};

// The quads that wait for the graphics driver, one call for each batch. A quad joins an earlier batch of its kind unless
// it would get below something drawn since: the picture stays the same.
class Batches
{
public:
    void add(const QuadKind& kind, const Corner* quad)
    {
        // Most quads follow one of their kind.
        Batch& batch = count > 0 && list[count - 1].kind == kind ? list[count - 1] : batchFor(kind, quad);
        batch.corners.insert(batch.corners.end(), quad, quad + 4);
    }
    std::span<Batch> waiting() { return {list.data(), count}; }
    void clear() { count = 0; }

    bool joins = true;                                       // false: a batch for each change of kind

private:
    Batch& batchFor(const QuadKind& kind, const Corner* quad);

    std::vector<Batch> list;                                 // those after the first `count` keep their memory
    std::size_t count = 0;
};

}  // namespace engine
