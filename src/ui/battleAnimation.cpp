/*
 * Stages a scripted battle for the tutorial: the constructor fills the layout's blocks with
 * waiting soldiers, and either of two guide steps sets the film going. The camera then pans,
 * soldiers fall at random seconds and fires appear in the city, each on its own timer. `runs` is
 * true from the start until the last timer or an early removal, and whichever clears it moves the
 * guide on. The timers hold references to soldiers, so the army lists must not grow or shrink once
 * the film has started.
 */
#include "ui/battleAnimation.h"

#include "dataMgr/guide.h"
#include "engine/log.h"
#include "game.h"
#include "player.h"
#include "scene/kingdom/battleGround.h"
#include "scene/scene.h"
#include "vq/lang.h"
#include "vq/sequenceAniHelper.h"
#include "vq/uiHelper.h"

#include <algorithm>

using namespace engine;
using vq::sequenceAniHelper::createArmyAnim;
using vq::uiHelper::RA_scaleMax;

namespace {

constexpr double length = 13;                   // seconds until the tutorial goes on
constexpr int defenceStep = 2014, attackStep = 7013;

// "archer2" before "archer": the first that a block's name contains.
constexpr const char* kinds[] = {"archer2", "cavalry", "chief", "stoneThrower", "infantry", "archer", "crusades"};

bool is(const std::string& kind, std::initializer_list<const char*> others)
{
    return std::ranges::find(others, kind) != others.end();
}

const char* waitingPose(const std::string& kind)
{
    return kind == "stoneThrower" ? "walk" : "stand";
}

}  // namespace

// In a defence the "WN" army is the enemy; with any other type it is the "ES" one. The flag
// decides how many fall.
UI_battleAnimation::UI_battleAnimation(int type_)
    : type(type_), armies{{{"Panel_battle", "WN", type == DEFENCE, {}}, {"Panel_defend", "ES", type != DEFENCE, {}}}}
{
    constexpr double brightens = 2;
    root = loadLayout(config.dirUI.root + (type == DEFENCE ? "defenseAnimation.json" : "attackAnimation.json"));
    root->setScale(RA_scaleMax);
    uiLayer->addChild(root);
    const Ref<Node> ground = makeBattleGround(), scenery = loadLayout(config.dirUI.root + "battleScenery.json");
    ground->setPosition(900, 1024);             // the part that the camera sees
    widget("Panel_cont").addChild(ground, -2);
    widget("Panel_cont").addChild(scenery, -1);
    Label& caption = label("Label_text");
    caption.setText(vq::lang::getStrByID(12625));
    const auto [width, height] = game.visibleSize;
    caption.setPosition(widget("Panel_cont").toLocal({width / 2, height * 0.7}));
    for (Army& army : armies) addArmy(army);
    widget("Image_shade").run(action::fadeOut(brightens));
    listen<MSG::GUIDE_STEP>([this](int step) {
        if (step == defenceStep || step == attackStep) startFilm();
    });
}

void UI_battleAnimation::onRemove()
{
    // Cleared first, so that the guide isn't moved on twice. If the film hasn't started or has
    // already ended, closing the screen leaves the guide alone.
    const bool early = std::exchange(runs, false);
    UI::onRemove();
    if (early && scene() && scene()->isValid()) player.guide->stepEx({defenceStep, attackStep});
}

// --- the armies

void UI_battleAnimation::addArmy(Army& army)
{
    for (const Ref<Node>& block : widget(army.panel).children()) {
        const auto kind = std::ranges::find_if(kinds, [&](const char* each) { return block->name().find(each) != std::string::npos; });
        // A block's name gives the kind and its tag the formation, tens for rows and units for
        // columns: 34 means 3 rows of 4. A block whose name fits no kind stays empty.
        if (kind == std::end(kinds)) {
            logLine(block->name() + " panel name wrong!!!");
            continue;
        }
        const bool wide = is(*kind, {"cavalry"}) && army.direction == std::string_view("WN");
        const double across = is(*kind, {"stoneThrower"}) ? 240 : wide ? 100 : 60;
        for (int row = 0; row < block->tag() / 10; ++row) {
            for (int column = 0; column < block->tag() % 10; ++column) {
                // Rows and columns run along the diagonals of a slanted grid, half as high as it
                // is wide: with `across` at 60, row 1 and column 2 stand at (60, 90).
                army.soldiers.push_back({*kind, block.get(), {(column - row) * across, (column + row) * across / 2}, nullptr});
                replace(army, army.soldiers.back(), waitingPose(*kind), true);
            }
        }
    }
}

// A change of pose is a new sprite at the same place. If none can be made, the soldier is left
// without one, which is why callers check for null before they use it.
void UI_battleAnimation::replace(const Army& army, Soldier& soldier, const char* pose, bool loop)
{
    if (soldier.sprite) soldier.sprite->removeFromParent();
    soldier.sprite = createArmyAnim(soldier.kind, pose, army.direction, {.loop = loop, .panel = &widget("Panel_bullet")});
    if (!soldier.sprite) return;
    soldier.sprite->setPosition(soldier.place);
    soldier.block->addChild(soldier.sprite, static_cast<int>(-soldier.place.y));   // who stands lower is in front
}

// --- the film

void UI_battleAnimation::startFilm()
{
    // A guide step that comes while the film runs changes nothing; without this the soldiers would
    // get a second set of timers.
    if (std::exchange(runs, true)) return;
    constexpr double fades = 1;
    label("Label_text").run(action::fadeOut(fades));
    initCamera();
    for (Army& army : armies) startAttack(army);
    lightCity();
}

void UI_battleAnimation::initCamera()
{
    // The panel moves in place of a camera. The visible height is divided by the root's scale to
    // get the layout's own units. The moves take 1 + 3 + 1.5 = 5.5 seconds and end well before the
    // film does.
    const Vec top{760, 450}, bottom{130, 510}, middle{512, game.visibleSize.height / RA_scaleMax - 512};
    const Vec first = type == DEFENCE ? bottom : top, second = type == DEFENCE ? top : bottom;
    widget("Panel_cont").run(action::sequence({action::place(first), action::delay(1), action::moveTo(3, second), action::moveTo(1.5, middle)}));
    layer->after(length, [this] {
        // Cleared before stepEx(), so that a removal brought about by the next step doesn't move
        // the guide on again.
        runs = false;
        player.guide->stepEx({defenceStep, attackStep});
    });
}

void UI_battleAnimation::startAttack(Army& army)
{
    for (Soldier& soldier : army.soldiers) fight(army, soldier);
}

// The enemy falls before the film's end; of the player's side, some.
void UI_battleAnimation::fight(Army& army, Soldier& soldier)
{
    constexpr double lies = 2, fades = 0.5;
    const bool shoots = is(soldier.kind, {"archer", "archer2", "stoneThrower"});
    replace(army, soldier, shoots ? "attack" : waitingPose(soldier.kind), true);
    // An enemy draws at most 12, which is below the length of 13, so he falls in time. On the
    // player's side those who draw 6 to 12 fall, and from 13 on archers and their like survive.
    const int falls = army.enemy ? game.random(1, 12) : game.random(6, 20);
    if (is(soldier.kind, {"stoneThrower"})) {
        layer->after(falls, [&soldier] {
            if (soldier.sprite) soldier.sprite->removeFromParent();
        });
    } else if (is(soldier.kind, {"cavalry", "infantry"})) {
        // Cavalry and infantry fade where they stand, without a dead pose.
        if (falls < length && soldier.sprite) soldier.sprite->run(action::sequence({action::delay(falls), action::fadeOut(fades)}));
    } else if (falls < length) {
        // The others change to a dead pose, lie for 2 seconds and then fade. The pose isn't
        // looped, so that they fall once.
        layer->after(falls, [this, &army, &soldier] {
            replace(army, soldier, "dead", false);
            if (soldier.sprite) soldier.sprite->run(action::sequence({action::delay(lies), action::fadeOut(fades)}));
        });
    } else {
        // Without this, surviving archers would go on shooting after the film's end.
        layer->after(length, [this, &army, &soldier] { replace(army, soldier, "stand", true); });
    }
}

void UI_battleAnimation::lightCity()
{
    for (const Ref<Node>& spot : widget("Panel_fire").children()) {
        // The fires start late, from the eighth second on. The captured Ref keeps the spot alive
        // until its timer runs.
        layer->after(game.random(8, 13), [spot] {
            const Ref<Image> fire = vq::sequenceAniHelper::createAnimSprite("bigMap", "fire", 12, 1.0 / 12);
            fire->setAdditive(true);
            spot->addChild(fire);
        });
    }
}
