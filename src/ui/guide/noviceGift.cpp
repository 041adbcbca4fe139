/*
 * Shows a gift popup whose texts depend on the last tutorial step, with four animated sprites on
 * it. Its button moves the tutorial on and, at one particular step, also collects the gift before
 * the popup closes.
 */
#include "ui/guide/noviceGift.h"

#include "dataMgr/guide.h"
#include "player.h"
#include "vq/lang.h"
#include "vq/sequenceAniHelper.h"

#include <map>

using namespace engine;
using vq::lang::getStrByID;
using vq::sequenceAniHelper::createAnimSprite;

namespace {

constexpr int wellDone = 12623, yourShare = 12624;
constexpr int lastGift = 8002;

// Both numbers are string IDs. After step 2013, for example, the popup shows text 12624 and gift
// name 12621.
struct Words {
    int text;
    int gift;
};

// By the step before it.
const std::map<int, Words> words{
    {10061, {wellDone, 12620}}, {2013, {yourShare, 12621}}, {3010, {wellDone, 12621}},    {4014, {wellDone, 12622}},
    {5011, {wellDone, 12622}},  {6007, {wellDone, 12621}},  {70141, {yourShare, 126221}}, {8001, {wellDone, 126221}}};

void addLight(Node& place, const Ref<Image>& light, Vec at, double size, bool additive)
{
    light->setAdditive(additive);
    light->setScale(size);
    light->setPosition(at);
    place.addChild(light);
}

}  // namespace

UI_noviceGift::UI_noviceGift()
{
    openPlain("noviceGift.json");
    // A missing last step counts as 0, which is no key of the map, so it is treated like an
    // unknown step: the text falls back to wellDone and Label_name is left alone.
    const auto known = words.find(player.guide->getLastStep().value_or(0));
    label("Label_desc").setText(getStrByID(known == words.end() ? wellDone : known->second.text));
    if (known != words.end()) label("Label_name").setText(getStrByID(known->second.gift));
    label("Label_text").setText(getStrByID(1413));

    Node& button = widget("Image_get");
    // The middle of the button with 8 added to y: a size of 100 by 40 gives (50, 28).
    addLight(button, createAnimSprite("common", "btn_upgrade", 12, 1.0 / 15), {button.size().width / 2, button.size().height / 2 + 8}, 1, true);
    addLight(widget("Label_animPos_1"), createAnimSprite("common", "yanhua", 17, 1.0 / 12), {20, 100}, 2, false);
    addLight(widget("Label_animPos"), createAnimSprite("common", "yanhua1", 16, 1.0 / 12), {-12, 18}, 2, true);
    addLight(widget("Label_animPos_1"), createAnimSprite("common", "yanhua2", 17, 1.0 / 12), {0, 100}, 2, true);

    onTap(button, [this] {
        // Read before stepEx(), which may change the current step; the comparison below is about
        // the step at the tap.
        const auto present = player.guide->getCurStep();
        player.guide->stepEx({lastGift, 1000});
        if (present == lastGift) player.guide->getGift();
        close();
    });
}
