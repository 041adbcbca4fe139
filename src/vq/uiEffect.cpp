/*
 * Builds glows, shines and sparks out of still pictures, frame animations and particles. Most
 * functions create an image, fit it to the size of a node or picture, start its action and return
 * it. Those that take a changeable node add the light to it themselves; those that take a const
 * picture leave that to the caller. For the shaped lights, lightOver() cuts a light to a picture,
 * growth() finds how far to enlarge it and pulsing() starts the endless fade.
 */
#include "vq/uiEffect.h"

#include "config.h"
#include "vq/sequenceAniHelper.h"

using namespace engine;

namespace vq::uiEffect {

namespace {

constexpr int belowCaption = -1;

// The action has no end: with 1.2 and 0.7, a round of 1.9 seconds repeats as long as the node runs
// it.
void pulse(Node& node, double out, double in)
{
    node.run(action::forever(action::sequence({action::fadeOut(out), action::fadeIn(in)})));
}

std::string lightFile(int kind)
{
    return config.dirUI.common + "goldLight" + std::to_string(kind) + ".png";
}

}  // namespace

Ref<Image> spinner()
{
    constexpr int pictures = 15;
    // Fifteen pictures at a fifteenth of a second each make one turn per second.
    Ref<Image> turning = sequenceAniHelper::createAnimSprite("common", "loading", pictures, 1.0 / pictures);
    turning->setAdditive(true);
    return turning;
}

Ref<Image> innerGlow(Node& node, int kind)
{
    auto glow = make<Image>(lightFile(kind));
    const Size picture = glow->pictureSize();
    // A picture without a size keeps its scale, as the division by zero would make it infinite.
    if (picture.width > 0 && picture.height > 0)
        glow->setScale(node.size().width / picture.width, node.size().height / picture.height);
    glow->setAnchor(0.5, 0.5);
    glow->setPosition(node.size().width / 2, node.size().height / 2);
    pulse(*glow, 1.2, 0.7);
    node.addChild(glow, belowCaption);
    return glow;
}

Ref<Image> btnUpgrade(Node& node)
{
    constexpr Size shineSize{183, 61};   // of the shine inside its picture
    constexpr int frameCount = 12;
    Ref<Image> shine = sequenceAniHelper::createAnimSprite("common", "btn_upgrade", frameCount, 1.0 / 15);
    const auto [width, height] = node.size();
    // The scale is measured against the shine, not the whole picture with its margin, so the shine
    // itself meets the button's edges: a button 366 wide gives a scale of 2.
    shine->setScale(width / shineSize.width, height / shineSize.height);
    // The offset of 6 belongs to the unscaled picture and grows with it: on a button 122 high it
    // becomes 12.
    shine->setPosition(width / 2, height / 2 + 6 * height / shineSize.height);
    shine->setAdditive(true);
    node.addChild(shine, belowCaption);
    return shine;
}

void outGlow(Node& node, int frames, double framesPerSecond)
{
    // The rate becomes a time per frame, so framesPerSecond must not be 0. Scale and offsets below
    // are fixed and ignore the node's size.
    Ref<Image> shine = sequenceAniHelper::createAnimSprite("common", "btn_upgrade", frames, 1 / framesPerSecond);
    shine->setScale(1.2);
    shine->setPosition(node.size().width / 2 + 2, node.size().height / 2 + 10);
    shine->setAdditive(true);
    node.addChild(shine, belowCaption);
}

// --- lights cut to the shape of a picture

namespace {

// The position is the middle in the picture's own coordinates, so it only fits if the light
// becomes a child of that picture.
Ref<Image> lightOver(const Image& picture, int kind, const LightCut& cut)
{
    Ref<Image> light = makeShapedLight(lightFile(kind), picture.path(), cut);
    light->setPosition(picture.size().width / 2, picture.size().height / 2);
    return light;
}

Ref<Image> pulsing(Ref<Image> light, double out, double in)
{
    pulse(*light, out, in);
    return light;
}

// How much larger the light must be to be as wide, or also as high, as the picture.
double growth(const Image& picture, int kind, bool coversHeight)
{
    // The light's image is created here only to be measured.
    const Size light = make<Image>(lightFile(kind))->pictureSize(), shape = picture.pictureSize();
    if (light.width <= 0 || light.height <= 0 || shape.width <= 0) return 1;
    // For a shape of 300 by 200 and a light of 100 by 50 the ratios are 3 and 4: the result is 4
    // if the height must be covered, otherwise 3.
    return std::max(shape.width / light.width, coversHeight ? shape.height / light.height : 0);
}

}  // namespace

Ref<Image> inLight(const Image& picture, int kind)
{
    return pulsing(lightOver(picture, kind, {}), 1.2, 0.7);
}

Ref<Image> inLight1(const Image& picture, int kind)
{
    return pulsing(lightOver(picture, kind, {.threshold = -1}), 1.2, 0.7);
}

Ref<Image> inLight2(const Image& picture, int kind)
{
    return pulsing(lightOver(picture, kind, {.threshold = 0.65, .lightScale = growth(picture, kind, true)}), 1.2, 0.7);
}

Ref<Image> outLight(const Image& picture)
{
    return pulsing(lightOver(picture, 2, {.threshold = 0.65, .ring = {1.06, 1.04}}), 1, 0.5);
}

Ref<Image> BuildInLight(const Image& picture, double seconds)
{
    // Only the width decides the growth here, unlike in inLight2.
    Ref<Image> light = lightOver(picture, 2, {.threshold = 0.05, .lightScale = growth(picture, 2, false)});
    light->setScale(1.02);
    // The fade runs once and nothing here removes the light afterwards; that is left to the
    // caller.
    light->run(action::fadeOut(seconds));
    return light;
}

// A building of 240 by 160 gets 20 sparks spread over 160 by 80, placed at 120, 40. Above a width
// of 500 the count and spread are fixed and the centre is used instead.
Ref<Node> particleSysQ(double seconds, Size building)
{
    constexpr double mansionWidth = 500;
    const auto [width, height] = building;
    const bool mansion = width > mansionWidth;
    Ref<Node> sparks = makeSparks({.image = config.dirUI.particle + "touch.png", .count = mansion ? 600 : static_cast<int>(width / 12),
                                   .seconds = seconds, .spread = mansion ? Vec{800, 600} : Vec{width * 2 / 3, height / 2}});
    sparks->setPosition(width / 2, mansion ? height / 2 : height / 4);
    return sparks;
}

Ref<Image> brightTail()
{
    return sequenceAniHelper::createAnimSprite("common", "brightTail", 11, 0.1);
}

// May be called again and again: a panel that already has a child is left alone, so the animation
// does not restart. Stopping removes all children, so the panel should hold nothing but this
// light.
void loopIn(Node& panel, bool playing, const Sequence& sequence)
{
    if (!playing) return panel.removeAllChildren();
    if (!panel.children().empty()) return;
    Ref<Image> light = sequenceAniHelper::createAnimSprite(sequence.group, sequence.name, sequence.frames, sequence.frameTime,
                                                           sequenceAniHelper::LOOP_FROM_RANDOM);
    light->setAdditive(true);
    light->setPosition(panel.size().width / 2, panel.size().height / 2);
    panel.addChild(light);
}

Ref<Image> outLight2(const std::string& image)
{
    return pulsing(make<Image>(image), 1, 0.5);
}

Ref<Image> outLight1(const std::string& code)
{
    static const std::map<std::string, Vec> places{{"cx", {}}, {"ch", {}}, {"sz", {}}, {"lg", {-3, -6}}, {"jj", {-10, -20}}};
    const auto place = places.find(code);
    // An unknown code gives an empty image rather than a null one, so the caller can add it
    // without a check. "manager" has no entry in the map and keeps the default position.
    if (place == places.end() && code != "manager") return make<Image>();
    auto halo = make<Image>(code == "manager" ? config.dirUI.common + "manager_button_light.png"
                                              : config.dirUI.effect + "outlight/" + code + ".png");
    halo->setAnchor(0, 0);
    if (place != places.end()) halo->setPosition(place->second);
    pulse(*halo, 1, 0.5);
    return halo;
}

void setLabelAni(Label& label, std::string first, std::string second)
{
    constexpr double fade = 0.5, stay = 1;
    // A plain pointer, because the action runs on this very label; a Ref in it would let the label
    // keep itself alive.
    Label* shown = &label;
    label.setText(second);
    const auto swapTo = [shown](std::string text) {
        return action::sequence({action::fadeOut(fade), action::call([shown, text = std::move(text)] { shown->setText(text); }),
                                 action::fadeIn(fade), action::delay(stay)});
    };
    // The label already shows the second text, so the first swap must lead to the other one. A
    // swap takes 0.5 + 0.5 + 1 = 2 seconds, a full round 4.
    label.run(action::forever(action::sequence({swapTo(std::move(first)), swapTo(std::move(second))})));
}

}  // namespace vq::uiEffect
