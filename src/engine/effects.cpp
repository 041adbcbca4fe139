/*
 * Makes three kinds of effect: frame animations, light cut to a shape, and bursts of sparks. An
 * animation swaps the picture of an Image as its time passes. A shaped light is computed pixel by
 * pixel and kept under a name that spells out its inputs, so equal requests can share it. Sparks
 * are ordinary images with actions on them, in a node that removes itself when they are done.
 */
#include "engine/app.h"
#include "engine/log.h"
#include "engine/picture.h"
#include "engine/pictures.h"
#include "engine/widgets.h"

#include <SDL.h>
#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <numbers>
#include <random>

namespace engine {
namespace {

class Frames : public Action::Run
{
public:
    explicit Frames(const FrameAnimation& animation) : animation(animation) {}
    double length() const override { return static_cast<double>(animation.frames.size()) * animation.secondsPerFrame; }
    bool skippable() const override { return true; }
    // Answers -1 while the animation runs, and afterwards the time it didn't need: 4 frames of 0.1
    // seconds with 0.45 elapsed leave 0.05.
    double step(Node& node, double seconds) override
    {
        elapsed += seconds;
        const std::size_t count = animation.frames.size();
        // The tiny addition makes up for rounding: ten steps of 0.1 add up to slightly less than 1
        // and would show a frame late. Without a time per frame the huge number picks the last
        // frame at once.
        const double frame = animation.secondsPerFrame > 0 ? std::floor((elapsed + 1e-9) / animation.secondsPerFrame) : 1e9;
        // Without frames count - 1 wraps around, so the index may be used only after the check of
        // count below.
        const std::size_t index = frame < static_cast<double>(count) ? static_cast<std::size_t>(frame) : count - 1;
        if (auto* image = dynamic_cast<Image*>(&node); image && count > 0 && index != shown) {
            image->setImage(animation.frames[index]);
            shown = index;
        }
        return elapsed + 1e-9 >= length() ? std::max(0.0, elapsed - length()) : -1;
    }

private:
    FrameAnimation animation;
    double elapsed = 0;
    // Equal to no real index, so that the first step sets frame 0 as well.
    std::size_t shown = static_cast<std::size_t>(-1);
};

// Gives the opacity from 0 to 255, or -1 outside the picture, which callers tell apart from a
// clear pixel. The surface must have four bytes a pixel with the opacity last, as RGBA32 has.
int opacityAt(SDL_Surface* picture, double x, double y)
{
    // Floor, not a plain cast: -0.5 must become -1 and fall outside, not land in column 0.
    const int column = static_cast<int>(std::floor(x)), row = static_cast<int>(std::floor(y));
    if (column < 0 || row < 0 || column >= picture->w || row >= picture->h) return -1;
    return static_cast<const Uint8*>(picture->pixels)[row * picture->pitch + column * 4 + 3];
}

// The light's pixels where the shape lets them through, clear elsewhere; the middles of both lie on each other.
SDL_Surface* cutLight(SDL_Surface* light, SDL_Surface* shape, const LightCut& cut)
{
    // With a ring the shape is enlarged and its own outline cut out again, so light remains only
    // between the two. A ring width of 1.2 makes the result 120 wide for a shape of 100.
    const bool ring = cut.ring.width > 0;
    const double wider = ring ? cut.ring.width : 1, higher = ring ? cut.ring.height : 1;
    const int width = static_cast<int>(std::lround(shape->w * wider)), height = static_cast<int>(std::lround(shape->h * higher));
    const double threshold = cut.threshold * 255;
    SDL_Surface* result = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32);
    for (int y = 0; result && y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            // Measured from the centre of each pixel: a width of 4 gives -1.5, -0.5, 0.5 and 1.5,
            // evenly around the middle.
            const double right = x + 0.5 - width / 2.0, down = y + 0.5 - height / 2.0;   // from the middle
            const double lightX = right + light->w / 2.0, lightY = down + light->h / 2.0;
            if (opacityAt(light, lightX, lightY) < 0) continue;
            // Dividing by the enlargement leads back to the shape's own pixels. Outside it the
            // answer is -1, which no threshold from 0 up lets through.
            if (opacityAt(shape, right / wider + shape->w / 2.0, down / higher + shape->h / 2.0) <= threshold) continue;
            if (ring && opacityAt(shape, right + shape->w / 2.0, down + shape->h / 2.0) > threshold) continue;
            const Uint8* from = static_cast<Uint8*>(light->pixels) + static_cast<int>(lightY) * light->pitch +
                                static_cast<int>(lightX) * 4;
            std::copy_n(from, 4, static_cast<Uint8*>(result->pixels) + y * result->pitch + x * 4);
        }
    }
    return result;
}

}  // namespace

Action action::animate(FrameAnimation animation)
{
    // Each start gets a Frames of its own, so runs of the same action don't share their elapsed
    // time.
    return Action([animation = std::move(animation)] { return std::make_unique<Frames>(animation); });
}

Ref<Image> makeShapedLight(const std::string& light, const std::string& shape, const LightCut& cut)
{
    // Threshold, scale and ring belong in the name: lights that differ in just one of them must
    // not share a picture.
    const std::string name = fmt::format("{} in {} above {} at {} ring {} {}", light, shape, cut.threshold, cut.lightScale,
                                         cut.ring.width, cut.ring.height);
    if (!keptPicture(name)) {
        const auto lightPicture = findPicture(light), shapePicture = findPicture(shape);
        const double sharpness = App::instance().options().pixelsPerPoint;
        // Only the light is scaled by lightScale; the shape keeps its size and so decides that of
        // the result.
        SDL_Surface* lightPixels = lightPicture ? lightPicture->paint(sharpness * cut.lightScale) : nullptr;
        SDL_Surface* shapePixels = shapePicture ? shapePicture->paint(sharpness) : nullptr;
        SDL_Surface* made = lightPixels && shapePixels ? cutLight(lightPixels, shapePixels, cut) : nullptr;
        SDL_FreeSurface(lightPixels);
        SDL_FreeSurface(shapePixels);
        if (!made) logLine("no light: " + name);
        // A light that failed is kept under its name as well, with no pixels.
        keepPicture(name, std::make_shared<Picture>(made, sharpness));
    }
    return make<Image>(name);
}

Ref<Node> makeSparks(const Sparks& sparks)
{
    // Never seeded, so the series of random numbers is the same in each run of the program.
    static std::minstd_rand dice;
    const auto between = [](double least, double most) { return std::uniform_real_distribution<double>(least, most)(dice); };
    Ref<Node> burst = make<Node>();
    for (int i = 0; i < sparks.count; ++i) {
        Ref<Image> spark = make<Image>(sparks.image);
        // At a speed of 200 for half a second, a spark flies between 50 and 100 points in any
        // direction.
        const double direction = between(0, 2 * std::numbers::pi), way = sparks.speed * sparks.seconds * between(0.5, 1);
        spark->setPosition(between(-0.5, 0.5) * sparks.spread.x, between(-0.5, 0.5) * sparks.spread.y);
        spark->setScale(sparks.startScale);
        spark->setTint(sparks.color);
        spark->setAdditive(true);
        // The three actions run side by side and take equally long, so a spark has faded out when
        // it comes to rest.
        spark->run(action::easeOut(action::moveBy(sparks.seconds, Vec{std::cos(direction), std::sin(direction)} * way)));
        spark->run(action::scaleTo(sparks.seconds, sparks.endScale));
        spark->run(action::fadeOut(sparks.seconds));
        burst->addChild(spark);
    }
    burst->run(action::sequence({action::delay(sparks.seconds), action::removeSelf()}));
    return burst;
}

}  // namespace engine
