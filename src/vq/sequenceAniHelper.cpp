/*
 * Builds sprites that play frame animations. Most makers gather frame names from a sheet through
 * collect, which leaves out pictures that do not exist; the _byPng ones name single files instead.
 * The sprite starts as the first frame and then runs an action that loops, plays once or plays
 * with pauses. Soldiers get their numbers from the armyAnim table and may throw something across a
 * panel between rounds. The sprites come back without a parent, and the caller adds them to the
 * scene.
 */
#include "vq/sequenceAniHelper.h"

#include "config.h"
#include "game.h"
#include "vq/tables/cityRows.h"

#include <algorithm>

using namespace engine;

namespace vq::sequenceAniHelper {

namespace {

// What collect does at a gap in the numbering: go on with a log line, go on silently, or take the
// gap as the end of the animation.
enum class Missing { skipWithLog, skip, end };

// The names of the frames that exist, from `first` on and round to the one before it.
std::vector<std::string> collect(const std::string& sheet, const std::string& stem, int count, int first = 1,
                                 Missing missing = Missing::skip)
{
    constexpr int most = 1000;                      // a wrong number in a table must not fill the memory
    // Loaded before the loop, which asks for the sheet's pictures by name.
    loadSheet(sheet);
    count = std::min(count, most);
    std::vector<std::string> frames;
    for (int i = 0; i < count; ++i) {
        // Frames count from 1 and wrap round: with count 5 and first 4 the order is 4, 5, 1, 2, 3.
        // A count of 0 or less never enters the loop, so nothing is divided by zero.
        std::string name = fmt::format("{}{}.png", stem, (first - 1 + i) % count + 1);
        if (pictureExists(name)) {
            frames.push_back(std::move(name));
            continue;
        }
        if (missing == Missing::end) break;
        if (missing == Missing::skipWithLog) debugPrint("createAnimSprite -- getSpriteFrame(" + name + ") ERROR!");
    }
    return frames;
}

std::vector<std::string> bossFrames(int sid, int count, Missing missing)
{
    return collect(fmt::format("{}boss/{}/boss.plist", config.dirUI.animation, sid),
                   fmt::format("animation/boss/{}/WS/", sid), count, 1, missing);
}

// Without frames this is an empty image and not null, so callers can go on setting it up.
Ref<Image> firstOf(const std::vector<std::string>& frames)
{
    return frames.empty() ? make<Image>() : make<Image>(frames.front());
}

Ref<Image> looping(const std::vector<std::string>& frames, double secondsPerFrame)
{
    Ref<Image> sprite = firstOf(frames);
    // Without frames there is nothing to repeat, and the image gets no action.
    if (!frames.empty()) sprite->run(action::forever(action::animate({frames, secondsPerFrame})));
    return sprite;
}

// Names every number from 1 to count without asking whether the file exists, unlike collect.
std::vector<std::string> pngFrames(const std::string& name, int count, bool reverse)
{
    std::vector<std::string> frames;
    for (int i = 1; i <= count; ++i) frames.push_back(fmt::format("{}{}/{}.png", config.dirUI.animationPng, name, i));
    if (reverse) std::reverse(frames.begin(), frames.end());
    return frames;
}

// turn and way are relative, as they go to rotateBy and jumpBy; only startRotation is absolute.
struct Flight {
    double startRotation, turn, seconds, height;
    Vec way;
};

// What the soldier throws flies over the panel and is gone.
void throwFrom(Node& soldier, const std::string& image, double scale, const std::string& direction, Node& panel)
{
    static const Flight upward{60, -40, 0.75, 100, {-500, 500}};
    static const Flight downward{140, 120, 0.9, 300, {600, -600}};
    // Only "WN" flies upward; every other direction takes the downward flight.
    const Flight& flight = direction == "WN" ? upward : downward;
    auto projectile = make<Image>(config.dirUI.battle + image);
    const Node* holder = soldier.parent();
    // Adding the parent's position brings the soldier into the panel's coordinates. That holds
    // while the parent is a direct child of the panel, neither scaled nor rotated.
    projectile->setPosition((holder ? holder->position() : Vec{}) + soldier.position());
    projectile->setScale(scale);
    projectile->setRotation(flight.startRotation);
    // Flight and turn run side by side for the same time, and the projectile removes itself when
    // the flight is over.
    projectile->run(action::sequence({action::jumpBy(flight.seconds, flight.way, flight.height, 1), action::removeSelf()}));
    projectile->run(action::rotateBy(flight.seconds, flight.turn));
    panel.addChild(projectile);
}

Action throwStep(Node* soldier, const std::string& name, const std::string& act, const std::string& direction, Node* panel)
{
    const bool arrow = name == "archer" || name == "archer2";
    // A soldier that throws nothing gets an empty delay, so the caller can put this step into its
    // sequence without asking.
    if (act != "attack" || !panel || (!arrow && name != "stoneThrower")) return action::delay(0);
    const auto inside = make<Node>();                       // loses its parent when the panel goes before the soldier
    panel->addChild(inside);
    // The marker is captured by reference count and tells whether the panel is still there. The
    // soldier is captured as a bare pointer, since the action runs on that very sprite and an
    // owning one would make it hold itself.
    return action::call([=] {
        if (!inside->parent()) return;
        if (arrow) throwFrom(*soldier, "arrow1.png", 0.75, direction, *inside->parent());
        else throwFrom(*soldier, "rock2.png", 1, direction, *inside->parent());
    });
}

}  // namespace

std::vector<std::string> animFrames(const std::string& group, const std::string& name, int count, int first)
{
    return collect(config.dirUI.animation + group + "/" + name + ".plist", "animation/" + group + "/" + name + "/", count, first,
                   Missing::skipWithLog);
}

Ref<Image> createAnimSprite(const std::string& group, const std::string& name, int count, double secondsPerFrame, PlayMode mode)
{
    // The random start only shifts the order; all the frames still come in each round.
    const int first = mode == LOOP_FROM_RANDOM ? game.random(1, count) : 1;
    const auto frames = animFrames(group, name, count, first);
    if (mode == LOOP || mode == LOOP_FROM_RANDOM) return looping(frames, secondsPerFrame);
    Ref<Image> sprite = firstOf(frames);
    std::vector<Action> steps{action::animate({frames, secondsPerFrame})};
    // In the remaining mode the sprite stays with its parent after the single round, and the owner
    // must remove it.
    if (mode == ONCE_AND_GO) steps.push_back(action::removeSelf());
    sprite->run(action::sequence(steps));
    return sprite;
}

Ref<Image> createAnimation(int bossSid)
{
    // The caller gives no frame count, so up to 16 numbers are tried and the first gap ends the
    // list. At 14 frames a second a full set lasts about 1.14 seconds.
    constexpr int most = 16;
    return looping(bossFrames(bossSid, most, Missing::end), 1.0 / 14);
}

Ref<Image> createAnimation1(int bossSid, int frames, double secondsPerFrame)
{
    // Here the count is given, so a gap is passed over and later frames are still used.
    return looping(bossFrames(bossSid, frames, Missing::skip), secondsPerFrame);
}

Ref<Image> createFinishQuestAni()
{
    // 15 frames at 7.5 a second last 2 seconds, then the sprite removes itself.
    Ref<Image> sprite = createAnimSprite("quest", "mainFinish", 15, 1 / 7.5, ONCE_AND_GO);
    sprite->setAdditive(true);
    return sprite;
}

Ref<Image> createBuildingAnim(const std::string& name, int frames, double secondsPerFrame, bool notBlend)
{
    Ref<Image> sprite = looping(collect(config.dirUI.animation + "building/" + name + ".plist",
                                        "animation/building/" + name + "/", frames), secondsPerFrame);
    sprite->setScale(2);
    // The flag is turned round: true means ordinary drawing, false adds the light of the picture
    // to what lies behind.
    sprite->setAdditive(!notBlend);
    return sprite;
}

Ref<Image> createProduceAnim(const std::string& name, int count, double secondsPerFrame, int leastRest, int mostRest)
{
    const auto frames = collect(config.dirUI.animation + "produce/" + name + ".plist", "animation/produce/" + name + "/", count);
    Ref<Image> sprite = firstOf(frames);
    // Drawn once for each sprite, so one sprite keeps its rhythm while several beside each other
    // may differ.
    const double rest = game.random(leastRest, mostRest);
    sprite->run(action::forever(action::sequence({action::animate({frames, secondsPerFrame}), action::delay(rest)})));
    return sprite;
}

Ref<Image> createAnimSprite_byPng(const std::string& name, int count, double secondsPerFrame, std::function<void()> done,
                                  bool reverse)
{
    const auto frames = pngFrames(name, count, reverse);
    Ref<Image> sprite = firstOf(frames);
    // With a done function the sprite is not removed here; that is then left to the function or
    // the owner.
    sprite->run(action::sequence({action::animate({frames, secondsPerFrame}),
                                  done ? action::call(std::move(done)) : action::removeSelf()}));
    return sprite;
}

Ref<Image> createLoop_byPng(const std::string& name, int count, double secondsPerFrame)
{
    return looping(pngFrames(name, count, false), secondsPerFrame);
}

Ref<Image> createArmyAnim(const std::string& name, const std::string& act, const std::string& direction, ArmyAnimOptions options)
{
    const ArmyAnimRow* row = game.data.armyAnim.find(
        [&](const ArmyAnimRow& r) { return r.name == name && r.action == act && r.direction == direction; });
    // Null comes back only here, so callers must test for it. The check also keeps fps from being
    // zero in the division below.
    if (!row || row->frame <= 0 || row->fps <= 0) {
        debugPrint(fmt::format("createAnimSprite -- getSpriteFrame({}/{}/{}) ERROR!", name, act, direction));
        return nullptr;
    }
    const auto count = static_cast<int>(row->frame);
    // The sheet's name is built from the three arguments, but the stem of the frames comes from
    // the row's path.
    const auto frames = collect(fmt::format("{}battle/{}_{}_{}.plist", config.dirUI.animation, name, act, direction),
                                "animation/" + row->path, count, options.randomStart ? game.random(1, count) : 1,
                                Missing::skipWithLog);
    Ref<Image> sprite = firstOf(frames);
    Action play = action::animate({frames, 1.0 / static_cast<double>(row->fps)});
    // A row without an interval only plays its frames, with no pause and no throw. With one, the
    // throw follows the last frame and the pause comes after it. The extra delay for loops, 0.1
    // seconds times the number drawn, is fixed when the sprite is made and repeats in every round.
    if (row->interval != 0) {
        std::vector<Action> steps{play, throwStep(sprite.get(), name, act, direction, options.panel),
                                  action::delay(row->interval)};
        // Soldiers made together fall out of step.
        if (options.loop) steps.insert(steps.begin(), action::delay(0.1 * game.random(1, 10)));
        play = action::sequence(steps);
    }
    sprite->run(options.loop ? action::forever(play) : play);
    return sprite;
}

}  // namespace vq::sequenceAniHelper
