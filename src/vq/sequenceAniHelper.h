#pragma once

#include "engine/pictures.h"
#include "engine/widgets.h"

#include <functional>
#include <string>
#include <vector>

// Ready sprites that play a sequence of pictures. The caller adds them to a parent; they start when they are shown.
namespace vq::sequenceAniHelper {

enum PlayMode { LOOP = 0, ONCE_AND_GO = 1, ONCE_AND_STAY = 2, LOOP_FROM_RANDOM = 3 };

// The names of an animation's frames, as far as there are pictures.
std::vector<std::string> animFrames(const std::string& group, const std::string& name, int count, int first = 1);
engine::Ref<engine::Image> createAnimSprite(const std::string& group, const std::string& name, int frames,
                                            double secondsPerFrame, PlayMode mode = LOOP);
engine::Ref<engine::Image> createAnimation(int bossSid);         // as many frames as the boss has, up to 16
engine::Ref<engine::Image> createAnimation1(int bossSid, int frames, double secondsPerFrame);
engine::Ref<engine::Image> createFinishQuestAni();
engine::Ref<engine::Image> createBuildingAnim(const std::string& name, int frames, double secondsPerFrame,
                                              bool notBlend = false);
// Plays, then rests a whole number of seconds that is drawn once.
engine::Ref<engine::Image> createProduceAnim(const std::string& name, int frames, double secondsPerFrame, int leastRest,
                                             int mostRest);

// Whole single images, numbered from 1. Looping ignores `done`; without looping `done` runs at the end, and with none the
// sprite goes.
engine::Ref<engine::Image> createAnimSprite_byPng(const std::string& name, int frames, double secondsPerFrame,
                                                  std::function<void()> done, bool reverse = false);
engine::Ref<engine::Image> createLoop_byPng(const std::string& name, int frames, double secondsPerFrame);

// A soldier. `panel` receives what he throws. No such soldier, action and direction in the tables: none.
struct ArmyAnimOptions {
    bool loop = false;
    engine::Node* panel = nullptr;
    bool randomStart = false;
};
engine::Ref<engine::Image> createArmyAnim(const std::string& name, const std::string& action, const std::string& direction,
                                          ArmyAnimOptions options = {});

}  // namespace vq::sequenceAniHelper
