#include "vq/uiEffect.h"

#include "config.h"
#include "vq/sequenceAniHelper.h"

using namespace engine;

namespace vq::uiEffect {

namespace {

void pulse(Node& node, double out, double in)
{
    node.run(action::forever(action::sequence({action::fadeOut(out), action::fadeIn(in)})));
}

std::string lightFile(int kind)
{
    return config.dirUI.common + "goldLight" + std::to_string(kind) + ".png";
}

}  // namespace

Ref<Image> innerGlow(Node& node, int kind)
{
    auto glow = make<Image>(lightFile(kind));
    const Size picture = glow->pictureSize();
    if (picture.width > 0 && picture.height > 0)
        glow->setScale(node.size().width / picture.width, node.size().height / picture.height);
    glow->setAnchor(0.5, 0.5);
    glow->setPosition(node.size().width / 2, node.size().height / 2);
    pulse(*glow, 1.2, 0.7);
    node.addChild(glow);
    return glow;
}

Ref<Image> btnUpgrade(Node& node)
{
    constexpr Size SHINE{183, 61};   // of the shine inside its picture
    constexpr int FRAMES = 12;
    Ref<Image> shine = sequenceAniHelper::createAnimSprite("common", "btn_upgrade", FRAMES, 1.0 / 15);
    const auto [width, height] = node.size();
    shine->setScale(width / SHINE.width, height / SHINE.height);
    shine->setPosition(width / 2, height / 2 + 6 * height / SHINE.height);
    shine->setAdditive(true);
    node.addChild(shine);
    return shine;
}

Ref<Image> inLight(const Image& picture, int kind)
{
    Ref<Image> light = makeShapedLight(lightFile(kind), picture.path());
    light->setPosition(picture.size().width / 2, picture.size().height / 2);
    pulse(*light, 1.2, 0.7);
    return light;
}

Ref<Image> outLight1(const std::string& code)
{
    static const std::map<std::string, Vec> places{{"cx", {}}, {"ch", {}}, {"sz", {}}, {"lg", {-3, -6}}, {"jj", {-10, -20}}};
    const auto place = places.find(code);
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
    constexpr double FADE = 0.5, STAY = 1;
    Label* shown = &label;
    label.setText(second);
    const auto swapTo = [shown](std::string text) {
        return action::sequence({action::fadeOut(FADE), action::call([shown, text = std::move(text)] { shown->setText(text); }),
                                 action::fadeIn(FADE), action::delay(STAY)});
    };
    label.run(action::forever(action::sequence({swapTo(std::move(first)), swapTo(std::move(second))})));
}

}  // namespace vq::uiEffect
