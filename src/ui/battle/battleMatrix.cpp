/*
 * Draws one squad as a block of like soldiers and plays its poses. Each pose becomes a Movement, a
 * list of pictures with a time for each; play() makes it current and resets the clock, from which
 * draw() picks every soldier's picture. The callbacks of attack() and die() are timed by node
 * actions and not by draw(). Starting another pose stops those actions, so a callback still due
 * from the last pose never comes.
 */
#include "ui/battle/battleMatrix.h"

#include "engine/log.h"
#include "engine/picture.h"
#include "engine/pictures.h"
#include "engine/renderer.h"
#include "game.h"
#include "ui/battle/battleCfg.h"
#include "vq/sequenceAniHelper.h"
#include "vq/tables/armyRows.h"

#include <algorithm>
#include <cmath>

using namespace engine;

namespace {

const BattleArmyRow& rowOf(std::int64_t sid)
{
    static const BattleArmyRow nobody;          // unknown soldiers fight unseen
    const BattleArmyRow* row = game.data.battleArmy.bySid(sid);
    if (!row) logLine("battleArmy.tab: no soldiers " + std::to_string(sid));
    return row ? *row : nobody;
}

}  // namespace

// The share is rounded up: with a maxLineNum of 5, a share of 0.21 gives 2 ranks and a tiny one
// still gives 1, while a share of zero gives none.
BattleMatrix::BattleMatrix(std::int64_t armySid, Side side_, double share, double skewX)
    : row(rowOf(armySid)), side(side_), ranks(static_cast<int>(std::ceil(row.maxLineNum * std::clamp(share, 0.0, 1.0))))
{
    constexpr double mostLate = 0.2;
    for (int i = 0; i < ranks; ++i) {
        // Both sides have their front rank at height 0. The highest rank is stored first, so
        // soldiers lower on the screen are drawn later and cover those behind them.
        const double y = side == DEFENDER ? row.spaceY * (ranks - 1 - i) : -row.spaceY * i;
        for (int column = 0; column < row.numPerLine; ++column) {
            const double x = row.spaceX * (column - (row.numPerLine - 1) / 2.0);
            soldiers.push_back({{x + y * skewX, y - x * battleCfg::skew}, game.random(0, 100) * mostLate / 100});
        }
    }
    movement = prepare(row.advance, row.advanceFn, row.advanceFt);
    everyFrame([this](double seconds) {
        if (moves) passed += seconds;
    });
}

BattleMatrix::Movement BattleMatrix::prepare(const std::string& name, int frames, int milliseconds) const
{
    Movement result{name, {}, milliseconds / 1000.0};
    if (name.empty() || name == "-1") return result;
    for (const std::string& frame : vq::sequenceAniHelper::animFrames("battle", name + std::to_string(side), frames))
        result.frames.push_back(findPicture(frame));
    return result;
}

void BattleMatrix::play(Movement next, int times)
{
    stopAction();
    movement = std::move(next);
    plays = times;
    passed = 0;
    moves = true;
}

void BattleMatrix::loop(Movement next)
{
    if (next.frames.empty()) stopAction();
    else play(std::move(next), 0);
}

void BattleMatrix::stopAction()
{
    stopAllActions();
    moves = false;
}

void BattleMatrix::stand()
{
    loop(prepare(row.stand, row.standFn, row.standFt));
}

void BattleMatrix::advance()
{
    loop(prepare(row.advance, row.advanceFn, row.advanceFt));
}

void BattleMatrix::cheer()
{
    loop(prepare(row.cheer, row.cheerFn, row.cheerFt));
}

void BattleMatrix::attack(int times, std::function<void()> struck)
{
    play(prepare(row.attack, row.attackFn, row.attackFt), times);
    // This has to follow play(), which stops running actions and sets the movement whose length is
    // the delay.
    if (struck) run(action::repeat(action::sequence({action::delay(movement.seconds()), action::call(std::move(struck))}), times));
}

void BattleMatrix::die(std::function<void()> gone)
{
    constexpr double fades = 1;
    play(prepare(row.die, row.dieFn, row.dieFt), 1);
    run(action::sequence({action::delay(movement.seconds()), action::fadeOut(fades), action::call(gone ? std::move(gone) : [] {})}));
}

Size BattleMatrix::getSize() const
{
    return {static_cast<double>(row.spaceX * row.numPerLine), static_cast<double>(row.spaceY * ranks)};
}

double BattleMatrix::getSpace() const
{
    return row.armySpace;
}

void BattleMatrix::draw(Renderer& renderer)
{
    const auto count = static_cast<int>(movement.frames.size());
    if (count == 0 || movement.secondsPerFrame <= 0) return;
    for (const BattleAnim& soldier : soldiers) {
        // A late soldier shows the first frame until his delay is over. The small addition keeps a
        // time that rounding left just under a frame's border from showing the frame before.
        const int step = static_cast<int>(std::max(0.0, passed - soldier.late) / movement.secondsPerFrame + 1e-6);
        // With 8 frames and 3 plays, step 24 and later hold frame 7; with `plays` at 0, step 25
        // shows frame 1.
        const int frame = plays > 0 && step >= plays * count ? count - 1 : step % count;
        const Picture& picture = *movement.frames[static_cast<std::size_t>(frame)];
        const auto [width, height] = picture.size();
        renderer.picture(picture, {soldier.place.x - width / 2, soldier.place.y - height / 2, width, height});
    }
}
