/*
 * Walks the node tree and turns what the nodes draw into textured quads in pixels, which go to SDL
 * in batches. For each visible node, visit() sets the present node, its inherited tint and the
 * clip, and then calls its draw(). The drawing calls there choose a texture region and end in
 * quad(), which places the corners, drops what is outside the clip and queues the rest. flush()
 * sends the queue at the end of the frame. Since the drawing calls read the state of the present
 * node, they work only from within its draw().
 */
#include "engine/renderer.h"

#include "engine/log.h"
#include "engine/node.h"
#include "engine/picture.h"
#include "engine/quadCuts.h"
#include "engine/text.h"
#include "engine/widgets.h"

#include <SDL.h>
#include <SDL_image.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>
#include <utility>

namespace engine {
namespace {

// Has the memory of the node that comes next on its way while the present one is drawn.
void fetchAhead(const Node* next)
{
    // A prefetch is a mere hint and doesn't fault, so a node may be smaller than these 448 bytes.
    constexpr int line = 64, lines = 7;                      // a plain picture's
    for (int i = 0; i < lines; ++i) __builtin_prefetch(reinterpret_cast<const char*>(next) + i * line);
}

}  // namespace

Renderer::Renderer(Size points, double pixelsPerPoint) : points(points), pixelsPerPoint(pixelsPerPoint)
{
    // Points count upwards and pixels downwards, so y is turned over: with a height of 600 and 2
    // pixels a point, y = 0 lands on pixel 1200 and y = 600 on 0.
    toPixels = {pixelsPerPoint, 0, 0, -pixelsPerPoint, 0, points.height * pixelsPerPoint};
}

Renderer::~Renderer()
{
    // Textures belong to the SDL renderer and it draws on the window or surface, so they go in
    // this order.
    textures = nullptr;
    if (target) SDL_DestroyRenderer(target);
    if (window) SDL_DestroyWindow(window);
    if (surface) SDL_FreeSurface(surface);
}

// --- the tree

void Renderer::drawTree(Node* root, bool paint)
{
    painting = paint && target;
    if (painting) {
        fit();
        makeRoom(*textures);
        textures->beginFrame();
        SDL_RenderSetClipRect(target, nullptr);
        SDL_SetRenderDrawColor(target, 0, 0, 0, 255);
        SDL_RenderClear(target);
    }
    clip = visible;
    if (root) visit(*root, {});
    // Without painting nothing was queued, and this merely empties a recording.
    flush();
}

void Renderer::visit(Node& present, Look inherited)
{
    // Skips the whole subtree: its nodes don't get their draw() either.
    if (!present.isVisible || present.alpha == 0) return;
    constexpr float whole = 1.0f / 255;
    const Color tint = present.tintColor;
    // Shares multiply on the way down: a red tint of 128 below a parent at 0.5 gives 0.5 * 128 /
    // 255, about 0.25.
    const Look own{inherited.r * tint.r * whole, inherited.g * tint.g * whole, inherited.b * tint.b * whole,
                   inherited.a * static_cast<float>(present.alpha) * whole};
    // The children overwrite these fields on their visits, so the node has to draw before them.
    node = &present;
    look = own;
    pixelsKnown = false;
    present.draw(*this);
    if (present.childNodes.empty()) return;

    const PixelBox outer = clip;
    if (present.clipsChildren) {
        const Affine place = toPixels * present.worldTransform();
        const Size size = present.extent;
        // Starts inside out, so that the first corner sets all four sides. A turned node clips to
        // the upright box around it, not to its own outline.
        PixelBox box{1e30, 1e30, -1e30, -1e30};
        for (Vec corner : {Vec{0, 0}, Vec{size.width, 0}, Vec{0, size.height}, Vec{size.width, size.height}}) {
            const Vec p = place.apply(corner);
            box = {std::min(box.left, p.x), std::min(box.top, p.y), std::max(box.right, p.x), std::max(box.bottom, p.y)};
        }
        // Whole pixels, because flush() hands the clip to SDL as integers.
        clip = {std::max(outer.left, std::round(box.left)), std::max(outer.top, std::round(box.top)),
                std::min(outer.right, std::round(box.right)), std::min(outer.bottom, std::round(box.bottom))};
    }
    // No box passes the strict comparisons in quad() against this point, and a clip made within it
    // further down comes out empty again.
    if (clip.left >= clip.right || clip.top >= clip.bottom) clip = {-1e9, -1e9, -1e9, -1e9};   // nothing shows
    // Also what doesn't show is visited: a list's rows out of view find their height while they draw.
    for (std::size_t i = 0; i < present.childNodes.size(); ++i) {
        if (i + 1 < present.childNodes.size()) fetchAhead(present.childNodes[i + 1]);
        visit(*present.childNodes[i], own);
    }
    // The next sibling must not inherit this node's clip.
    clip = outer;
}

const Affine& Renderer::pixels()
{
    // Worked out at most once for a node, and not at all if it draws nothing. nodeScale is valid
    // only after this call.
    if (!pixelsKnown) {
        nodePixels = toPixels * node->worldTransform();
        // The longer of the two axes as they come out in pixels: a = 3 and b = 4 make 5, however
        // the node is turned.
        nodeScale = std::sqrt(std::max(nodePixels.a * nodePixels.a + nodePixels.b * nodePixels.b,
                                       nodePixels.c * nodePixels.c + nodePixels.d * nodePixels.d));
        pixelsKnown = true;
    }
    return nodePixels;
}

// --- quads

std::uint32_t Renderer::mixed(Color color) const
{
    const auto share = [](float part, std::uint8_t value) {
        // The added half makes the cast round: 0.5 * 255 gives 128 instead of 127.
        return static_cast<std::uint8_t>(part * static_cast<float>(value) + 0.5f);
    };
    const std::uint8_t bytes[4] = {share(look.r, color.r), share(look.g, color.g), share(look.b, color.b),
                                   share(look.a, color.a)};
    // Copied as bytes, so that red comes first in memory on every machine; quad() takes them apart
    // in the same way.
    std::uint32_t result;
    std::memcpy(&result, bytes, 4);
    return result;
}

void Renderer::quad(const Region& region, Rect area, std::uint32_t color)
{
    const Affine& place = pixels();
    double x[4], y[4];                  // lower left, lower right, upper right, upper left
    PixelBox box;
    if (place.b == 0 && place.c == 0) {
        double left = place.a * area.x + place.tx, right = left + place.a * area.width;
        double bottom = place.d * area.y + place.ty, top = bottom + place.d * area.height;
        // A picture at its own sharpness stands on whole pixels.
        if (std::abs(std::abs(right - left) - region.width) < 0.01 && std::abs(std::abs(bottom - top) - region.height) < 0.01) {
            // A 32 pixel wide picture from 10.3 to 42.3 moves to 10 to 42. Both edges shift by the
            // same amount, which keeps the size. Regions with a width and height of 0 don't get
            // here and stay where they were computed.
            const double shiftX = std::round(left) - left, shiftY = std::round(top) - top;
            left += shiftX;
            right += shiftX;
            top += shiftY;
            bottom += shiftY;
        }
        x[0] = x[3] = left;
        x[1] = x[2] = right;
        y[0] = y[1] = bottom;
        y[2] = y[3] = top;
        // A mirrored node has its left edge on the right, so the box sorts them.
        box = {std::min(left, right), std::min(top, bottom), std::max(left, right), std::max(top, bottom)};
    } else {
        const Vec origin = place.apply({area.x, area.y});
        const Vec along{place.a * area.width, place.b * area.width}, up{place.c * area.height, place.d * area.height};
        x[0] = origin.x;
        y[0] = origin.y;
        x[1] = origin.x + along.x;
        y[1] = origin.y + along.y;
        x[2] = x[1] + up.x;
        y[2] = y[1] + up.y;
        x[3] = origin.x + up.x;
        y[3] = origin.y + up.y;
        box = {std::min({x[0], x[1], x[2], x[3]}), std::min({y[0], y[1], y[2], y[3]}),
               std::max({x[0], x[1], x[2], x[3]}), std::max({y[0], y[1], y[2], y[3]})};
    }
    // Written so that a place that is no number counts as out of view.
    if (!(box.right > clip.left && box.left < clip.right && box.bottom > clip.top && box.top < clip.bottom)) return;

    std::uint8_t c[4];
    std::memcpy(c, &color, 4);
    const float u[4] = {region.left, region.right, region.right, region.left};
    const float v[4] = {region.bottom, region.bottom, region.top, region.top};
    Corner corners[4];
    for (int i = 0; i < 4; ++i) {
        corners[i] = {static_cast<float>(x[i]), static_cast<float>(y[i]), c[0], c[1], c[2], c[3], u[i], v[i]};
    }
    // The box is kept as well, so that still() can test the quad against a later clip.
    if (keeping) keeping->quads.push_back({region.texture, box, std::to_array(corners)});
    else send(region.texture, corners);
}

void Renderer::send(SDL_Texture* texture, const Corner* corners)
{
    // Blending and clip are read here and not when a quad is kept, so a change of either needs no
    // new drawing of a Still.
    batches.add({texture, node->isAdditive, clip}, corners);
    latest = texture;
}

void Renderer::still(Still& kept, Rect seen, const std::function<void(Rect)>& draw)
{
    if (!painting) return;
    const Affine place = pixels();
    // A reference: after a new drawing it holds the present place, and the shift below becomes 0.
    const Affine& then = kept.place;
    constexpr int longest = 60;                              // frames: pictures that nobody asks for count as unseen
    // Only the shift of the place may differ. The look must be equal because it is already mixed
    // into the corners' colours. kept.frame isn't renewed on reuse, so the quads last for fewer
    // than 60 frames even if nothing changes.
    const bool fits = !kept.quads.empty() && kept.settled && textures->frame() - kept.frame < longest
        && kept.generation == textures->generation() && kept.look == look
        && place.a == then.a && place.b == then.b && place.c == then.c && place.d == then.d && kept.area.x <= seen.x
        && kept.area.y <= seen.y && kept.area.x + kept.area.width >= seen.x + seen.width
        && kept.area.y + kept.area.height >= seen.y + seen.height;
    if (!fits) {
        constexpr double more = 0.25;                        // of the view, on each side
        kept.quads.clear();
        // A view at x = 100, 400 wide, gives an area from 0 to 600: the node can move 100 points
        // either way before this is done again.
        kept.area = {seen.x - more * seen.width, seen.y - more * seen.height, (1 + 2 * more) * seen.width, (1 + 2 * more) * seen.height};
        kept.place = place;
        kept.look = look;
        kept.generation = textures->generation();
        kept.frame = textures->frame();
        // With the real clip, quad() and outOfView() would drop what lies in the wider area but
        // doesn't show yet.
        const PixelBox outer = std::exchange(clip, PixelBox{-1e9, -1e9, 1e9, 1e9});
        keeping = &kept;
        draw(kept.area);
        keeping = nullptr;
        clip = outer;
        // Otherwise the quads serve for this frame and the next call draws them anew.
        kept.settled = textures->spent == 0;
    }
    const double x = place.tx - then.tx, y = place.ty - then.ty;
    // Moves the clip back instead of every box forward: after a shift of 50, a clip from 0 starts
    // at -50, and a quad kept at -40 to -10 passes, as it now shows at 10 to 40.
    const PixelBox near{clip.left - x, clip.top - y, clip.right - x, clip.bottom - y};
    const auto right = static_cast<float>(x), down = static_cast<float>(y);
    for (const Still::Quad& quad : kept.quads) {
        if (!(quad.box.right > near.left && quad.box.left < near.right && quad.box.bottom > near.top && quad.box.top < near.bottom)) continue;
        auto corners = quad.corners;
        for (Corner& corner : corners) {
            corner.x += right;
            corner.y += down;
        }
        send(quad.texture, corners.data());
    }
}

void Renderer::flush()
{
    // The corners are passed to SDL as they are, so the order of the fields has to match as well,
    // which this doesn't check.
    static_assert(sizeof(Corner) == sizeof(SDL_Vertex));
    for (Batch& batch : batches.waiting()) {
        const auto& [texture, additive, seen] = batch.kind;
        const SDL_Rect area{static_cast<int>(seen.left), static_cast<int>(seen.top),
                            static_cast<int>(seen.right - seen.left), static_cast<int>(seen.bottom - seen.top)};
        // Has to come before the corners are counted, since it changes their number.
        if (software) cutLargeQuads(batch.corners, area);
        // Two triangles a quad, always in the same order: the list only ever grows.
        const std::size_t used = batch.corners.size() / 4 * 6;
        // Six entries stand for four corners: with 12 entries there, the next quad starts at
        // corner 8 and adds 8, 9, 10, 8, 10, 11.
        for (int first = static_cast<int>(order.size() / 6 * 4); order.size() < used; first += 4) {
            for (int next : {0, 1, 2, 0, 2, 3}) order.push_back(first + next);
        }
        SDL_RenderSetClipRect(target, &area);
        // SDL keeps the blend mode with the texture, and two batches may share one texture with
        // different modes.
        SDL_SetTextureBlendMode(texture, additive ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND);
        SDL_RenderGeometry(target, texture, reinterpret_cast<const SDL_Vertex*>(batch.corners.data()),
                           static_cast<int>(batch.corners.size()), order.data(), static_cast<int>(used));
    }
    if (recorded) recorded->assign(batches.waiting().begin(), batches.waiting().end());
    batches.clear();
}

// --- what nodes draw

void Renderer::fill(Rect area, Color color)
{
    if (!painting || color.a == 0) return;
    quad(textures->white(latest), area, mixed(color));
}

bool Renderer::outOfView(Rect area)
{
    const Affine& place = pixels();
    const Vec middle = place.apply({area.x + area.width / 2, area.y + area.height / 2});
    // No corner is further from the middle than this, however the node is turned: 30 x 40 points
    // at scale 2 reach 71 pixels, where the true half diagonal is 50. The extra pixel covers the
    // rounding of places. It may let something unseen through, which quad() then drops.
    const double reach = nodeScale * (std::abs(area.width) + std::abs(area.height)) / 2 + 1;
    return !(middle.x + reach > clip.left && middle.x - reach < clip.right
             && middle.y + reach > clip.top && middle.y - reach < clip.bottom);
}

Region Renderer::regionOf(const Picture& picture, Rect area)
{
    const Size size = picture.size();
    if (size.width <= 0 || size.height <= 0) return {};
    pixels();
    // The side that is stretched more decides: a 100 x 50 picture in a 200 x 50 area asks for
    // twice the node's scale.
    const double stretch = std::max(std::abs(area.width) / size.width, std::abs(area.height) / size.height);
    return picture.region(*textures, nodeScale * stretch, toPixels.a);
}

void Renderer::picture(const Picture& picture, Rect area, Color color)
{
    if (!painting) return;
    if (outOfView(area)) return;
    if (const Region region = regionOf(picture, area)) quad(region, area, mixed(color));
}

void Renderer::picturePart(const Picture& picture, Rect area, Rect part, Color color)
{
    if (!painting || part.width <= 0 || part.height <= 0 || outOfView(area)) return;
    // The size that the whole picture would have: a quarter of it shown 50 points wide means 200.
    Region region = regionOf(picture, {0, 0, area.width / part.width, area.height / part.height});
    if (!region) return;
    const float width = region.right - region.left, height = region.bottom - region.top;
    // The old width is needed for both edges: a region from 0.2 to 0.6 with a part at 0.5, 0.25
    // wide, becomes 0.4 to 0.5. Heights are taken off the bottom, as texture places count
    // downwards.
    region.left += width * static_cast<float>(part.x);
    region.right = region.left + width * static_cast<float>(part.width);
    region.bottom -= height * static_cast<float>(part.y);
    region.top = region.bottom - height * static_cast<float>(part.height);
    // They were the whole picture's, and quad() would compare the part with them.
    region.width = region.height = 0;
    quad(region, area, mixed(color));
}

void Renderer::picture(const Picture& picture, Rect area, const Slice& slice, Color color)
{
    if (slice == Slice{}) return this->picture(picture, area, color);
    if (!painting) return;
    const Size size = picture.size();
    if (outOfView(area)) return;
    // Asked for at the picture's own size, because the borders aren't stretched with the area.
    const Region region = regionOf(picture, {0, 0, size.width, size.height});
    if (!region) return;
    // Borders that don't fit shrink in proportion.
    const double fitX = std::min(1.0, area.width / std::max(1e-6, slice.left + slice.right));
    const double fitY = std::min(1.0, area.height / std::max(1e-6, slice.top + slice.bottom));
    const double x[4] = {0, slice.left * fitX, area.width - slice.right * fitX, area.width};
    const double y[4] = {0, slice.bottom * fitY, area.height - slice.top * fitY, area.height};
    const auto inWidth = [&](double at) { return region.left + (region.right - region.left) * static_cast<float>(at / size.width); };
    const auto inHeight = [&](double at) { return region.bottom - (region.bottom - region.top) * static_cast<float>(at / size.height); };
    // Cut at the full borders even where they shrink on screen, so a narrow area squeezes them and
    // doesn't crop them.
    const float u[4] = {region.left, inWidth(slice.left), inWidth(size.width - slice.right), region.right};
    const float v[4] = {region.bottom, inHeight(slice.bottom), inHeight(size.height - slice.top), region.top};
    const std::uint32_t mix = mixed(color);
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            const Rect part{area.x + x[column], area.y + y[row], x[column + 1] - x[column], y[row + 1] - y[row]};
            if (part.width <= 0 || part.height <= 0) continue;
            // Sizes of 0 keep quad() from rounding a piece by itself, which could part it from its
            // neighbours.
            quad({region.texture, u[column], v[row + 1], u[column + 1], v[row], 0, 0}, part, mix);
        }
    }
}

void Renderer::text(const TextBlock& text, Vec lowerLeft, Color color, Color outline, double outlineWidth)
{
    // One text size more on each side, for letters that reach beyond their line.
    const double room = std::max(text.width(), text.style().width) + 2 * text.style().points;
    if (!painting || outOfView({lowerLeft.x - text.style().points, lowerLeft.y, room, text.height()})) return;
    // The outline goes first, so that the letters lie on top of it.
    if (outline.a > 0 && outlineWidth > 0) glyphs(text, lowerLeft, outline, outlineWidth);
    glyphs(text, lowerLeft, color, 0);
}

void Renderer::glyphs(const TextBlock& text, Vec lowerLeft, Color color, double outlineWidth)
{
    const Affine& place = pixels();
    const double wanted = text.style().points * nodeScale, usual = text.style().points * toPixels.a;
    // Texts that grow or shrink take a few sizes on their way, not one for every frame.
    double size = std::round(usual);
    // Steps of the square root of 2, mostly rounded up so that glyphs are shrunk: from a usual 20,
    // a wanted 30 takes 40. The 0.1 forgives a little excess: 41 still takes 40.
    if (std::abs(wanted - usual) > 0.03 * usual) size = std::round(usual * std::exp2(std::ceil(std::log2(wanted / usual) * 2 - 0.1) / 2));
    // Also true for a size that is no number.
    if (!(size >= 1)) return;
    // Larger letters are stretched from this size.
    const int pixelSize = static_cast<int>(std::min(size, 160.0));
    const int outline = outlineWidth > 0 ? std::max(1, static_cast<int>(std::lround(outlineWidth * pixelSize / text.style().points))) : 0;
    const double perPixel = text.style().points / pixelSize;      // points a pixel of the glyph's picture
    // Neither turned nor mirrored, equally scaled both ways (d is negative, as y is turned over),
    // and with glyph pictures of about the size wanted.
    const bool upright = place.b == 0 && place.c == 0 && place.a > 0 && std::abs(place.a + place.d) < 1e-6 * place.a
        && std::abs(wanted - pixelSize) < 0.51;

    const auto& drawn = text.drawn(*textures, pixelSize, outline);
    // Coloured glyphs keep their own colours and take just the opacity of the text, besides the
    // node's look.
    const std::uint32_t mix = mixed(color), plain = mixed({255, 255, 255, color.a});
    for (std::size_t i = 0; i < drawn.size(); ++i) {
        const TextBlock::Drawn& glyph = *drawn[i];
        if (!glyph.region) continue;
        // Both lists run in step, one entry a glyph.
        const TextBlock::Glyph& pen = text.glyphs()[i];
        double x = lowerLeft.x + pen.x, y = lowerLeft.y + pen.y;
        double step = perPixel;
        if (upright) {                                            // the pen stands on whole pixels: sharp letters
            // Rounded in pixels and taken back to points: at 2 pixels a point, 10.3 becomes 20.6,
            // then 21, then 10.5.
            x = (std::round(place.a * x + place.tx) - place.tx) / place.a;
            y = (std::round(place.d * y + place.ty) - place.ty) / place.d;
            // One pixel of the glyph's picture on one of the screen, whatever the small difference
            // in size.
            step = 1 / place.a;
        }
        const double width = glyph.region.width * step, height = glyph.region.height * step;
        // glyph.top counts from the pen up to the upper edge, while a Rect starts at its lower
        // one.
        quad(glyph.region, {x + glyph.left * step, y + glyph.top * step - height, width, height},
             glyph.coloured ? plain : mix);
    }
}

}  // namespace engine
