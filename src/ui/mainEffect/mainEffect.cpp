/*
 * Puts one animated weather sprite at a time over the city, chosen by a flag that is read at the
 * start and comes again with each SCENE_ANIM_CHANGE message.
 */
#include "ui/mainEffect/mainEffect.h"

#include "dataMgr/sceneAnimMgr.h"
#include "game.h"
#include "player.h"
#include "vq/sequenceAniHelper.h"

using namespace engine;
using vq::sequenceAniHelper::createAnimSprite;

namespace {
constexpr int sunFrames = 18;
constexpr double sunFrame = 1.0 / 8;
}

UI_mainEffect::UI_mainEffect()
{
    openPlain("mainEffect.json");
    listen<MSG::SCENE_ANIM_CHANGE>([this](int flag) { playSceneAnim(flag); });
    playSceneAnim(player.sceneAnimMgr->getFlag());
}

void UI_mainEffect::playSceneAnim(int flag)
{
    if (present) present->removeFromParent();
    const bool rain = flag == 0;
    widget("Image_shade").setOpacity(rain ? 40 : 0);
    Ref<Image> weather = rain ? createAnimSprite("cityMap", "rain", 10, 1.0 / 12)
                              : createAnimSprite("cityMap", "sun", sunFrames, sunFrame);
    weather->setScale(2);
    weather->setAdditive(true);
    weather->setAnchor(1, 1);
    // flare() works on present, so it must be set before the call below.
    present = weather;
    widget("Panel_effect").addChild(weather);
    if (!rain) flare();
}

// Seen for one run of its frames, then away for two to four seconds, drawn anew each time.
void UI_mainEffect::flare()
{
    Node* sun = present.get();
    sun->setVisible(true);
    // The 18 frames at 1/8 second make 2.25 seconds in view; the call at the end starts the next
    // round, which draws a new pause.
    sun->run(action::sequence({action::delay(sunFrames * sunFrame), action::hide(),
                               action::delay(game.random(2, 4)), action::call([this] { flare(); })}));
}
