#include "engine/app.h"
#include "engine/log.h"
#include "engine/picture.h"
#include "engine/pictures.h"
#include "engine/widgets.h"

#include <SDL.h>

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
    double step(Node& node, double seconds) override
    {
        elapsed += seconds;
        const std::size_t count = animation.frames.size();
        const double frame = animation.secondsPerFrame > 0 ? std::floor((elapsed + 1e-9) / animation.secondsPerFrame) : 1e9;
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
    std::size_t shown = static_cast<std::size_t>(-1);
};

// The light's pixels where the shape is opaque, clear elsewhere; the light lies over the shape's middle.
SDL_Surface* cutLight(SDL_Surface* light, SDL_Surface* shape, double threshold)
{
    SDL_Surface* result = SDL_CreateRGBSurfaceWithFormat(0, shape->w, shape->h, 32, SDL_PIXELFORMAT_RGBA32);
    const int shiftX = (light->w - shape->w) / 2, shiftY = (light->h - shape->h) / 2;
    const auto pixel = [](SDL_Surface* picture, int x, int y) {
        return static_cast<Uint8*>(picture->pixels) + y * picture->pitch + x * 4;
    };
    for (int y = 0; result && y < shape->h; ++y) {
        for (int x = 0; x < shape->w; ++x) {
            const int lightX = x + shiftX, lightY = y + shiftY;
            if (lightX < 0 || lightY < 0 || lightX >= light->w || lightY >= light->h) continue;
            if (pixel(shape, x, y)[3] <= threshold * 255) continue;
            std::copy_n(pixel(light, lightX, lightY), 4, pixel(result, x, y));
        }
    }
    return result;
}

}  // namespace

Action action::animate(FrameAnimation animation)
{
    return Action([animation = std::move(animation)] { return std::make_unique<Frames>(animation); });
}

Ref<Image> makeShapedLight(const std::string& light, const std::string& shape, double threshold)
{
    const std::string name = light + " in " + shape + " above " + std::to_string(threshold);
    if (!keptPicture(name)) {
        const auto lightPicture = findPicture(light), shapePicture = findPicture(shape);
        const double sharpness = App::instance().options().pixelsPerPoint;
        SDL_Surface* lightPixels = lightPicture ? lightPicture->paint(sharpness) : nullptr;
        SDL_Surface* shapePixels = shapePicture ? shapePicture->paint(sharpness) : nullptr;
        SDL_Surface* cut = lightPixels && shapePixels ? cutLight(lightPixels, shapePixels, threshold) : nullptr;
        SDL_FreeSurface(lightPixels);
        SDL_FreeSurface(shapePixels);
        if (!cut) logLine("no light: " + name);
        keepPicture(name, std::make_shared<Picture>(cut, sharpness));
    }
    return make<Image>(name);
}

Ref<Node> makeSparks(const Sparks& sparks)
{
    static std::minstd_rand dice;
    const auto between = [](double least, double most) { return std::uniform_real_distribution<double>(least, most)(dice); };
    Ref<Node> burst = make<Node>();
    for (int i = 0; i < sparks.count; ++i) {
        Ref<Image> spark = make<Image>(sparks.image);
        const double direction = between(0, 2 * std::numbers::pi), way = sparks.speed * sparks.seconds * between(0.5, 1);
        spark->setPosition(between(-0.5, 0.5) * sparks.spread.x, between(-0.5, 0.5) * sparks.spread.y);
        spark->setScale(sparks.startScale);
        spark->setTint(sparks.color);
        spark->setAdditive(true);
        spark->run(action::easeOut(action::moveBy(sparks.seconds, Vec{std::cos(direction), std::sin(direction)} * way)));
        spark->run(action::scaleTo(sparks.seconds, sparks.endScale));
        spark->run(action::fadeOut(sparks.seconds));
        burst->addChild(spark);
    }
    burst->run(action::sequence({action::delay(sparks.seconds), action::removeSelf()}));
    return burst;
}

}  // namespace engine
