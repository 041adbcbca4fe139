/*
 * Plays a recorded battle as a chain of callbacks: a bout marches new squads to the middle, has
 * both sides strike, shows the losses, lets the beaten fade and starts the next bout. The film
 * fixes the result; nothing here decides it. `bout` walks through the film while each Army holds
 * the squad now fighting. `over` stops steps that are still due once the player skips, the film
 * ends or the screen leaves a living scene. These ways out share end(), which tells the callback
 * at most once.
 */
#include "ui/battle/battle.h"

#include "engine/action.h"
#include "game.h"
#include "scene/scene.h"
#include "ui/battle/battleCfg.h"
#include "vq/uiHelper.h"

#include <algorithm>
#include <cmath>

using namespace engine;
using namespace battleCfg;
using vq::uiHelper::RA_scaleX;
using vq::uiHelper::RA_scaleY;

namespace {

void playMusic(const std::string& name, bool loop)
{
    if (game.services.audio) game.services.audio->playMusic("sound/" + name, loop);
}

// Both armies are drawn to this one scale: beside a largest count of 200, a squad of 50 gets a
// share of a quarter on either side.
std::int64_t largestCount(const BattleFilm& film)
{
    std::int64_t largest = film.defenderInfo.trapNum;
    for (const BattleSide* side : {&film.attackerInfo, &film.defenderInfo}) {
        for (const std::int64_t count : side->armyNums) largest = std::max(largest, count);
    }
    return largest;
}

}  // namespace

// A reply without "win" counts as lost by the attacker, because the default of -1 isn't 0. The
// armies keep references into `film`, so it has to stay declared before them.
UI_battle::UI_battle(std::int64_t group, const Record& reply, EndCallback endCallback_)
    : film(readFilm(vq::at(reply, "film"))), won(vq::num(reply, "win", -1) == 0), endCallback(std::move(endCallback_))
{
    root = loadLayout(config.dirUI.root + "battle.json");
    widget<Image>("Image_ground").setImage(config.dirUI.battleBg + std::to_string(group) + ".png");
    for (Army* army : {&attacker, &defender}) build(*army, largestCount(film));
    addCCNode(root);
    onTap("Button_skip", [this] {
        over = true;
        end();
    });
    playMusic("battle_ing.mp3", true);
    layer->run(action::call([this] { boutStep(); }));       // once it is on the screen
}

void UI_battle::onRemove()
{
    UI::onRemove();
    if (!scene() || !scene()->isValid()) return;            // the next scene has its own music
    playMusic("background.mp3", true);
    over = true;
    // Does nothing if a skip or the film's end has already told the callback.
    end();
}

// The first squad sits at the panel's origin and the others behind it, upward for the defender and
// downward for the attacker. Each is shifted sideways by skewX, so that the column lies along its
// line of march.
void UI_battle::build(Army& army, std::int64_t largest)
{
    const bool defends = army.side == BattleMatrix::DEFENDER;
    const double middle = config.resSize.width / 2, back = defends ? 1 : -1;
    const auto makeSquad = [&](std::int64_t sid, std::int64_t count) {
        const double share = largest > 0 ? static_cast<double>(count) / static_cast<double>(largest) : 0;
        return make<BattleMatrix>(sid, army.side, share, skewX);
    };
    army.panel = &widget(defends ? "Panel_defender" : "Panel_attacker");
    army.panel->setPosition(middle + (defends ? defenderOffsetX : attackerOffsetX), defends ? defenderOffsetY : attackerOffsetY);
    army.loss = &label(defends ? "Label_defenderLoss" : "Label_attackerLoss");

    std::vector<SquadList::Squad> rows;
    if (const std::int64_t count = army.info.trapNum; count > 0) {
        constexpr std::int64_t trapRow = 101;
        // marchY is (700 - 260) / 2 - 40 = 180, so `way` is 140 and the traps lie at height 560,
        // behind the 520 where the first defenders stop.
        const double way = marchY - trapOffset;
        army.traps = makeSquad(trapRow, count);
        army.traps->setPosition(middle + defenderOffsetX - way * skewX, defenderOffsetY - way);
        widget("Panel_traps").addChild(army.traps);
        // The traps take row 0, which is why Army::row() adds one when there are any.
        rows.push_back({kindOf({}), count});
    }
    double y = 0;
    for (std::size_t i = 0; i < army.info.armyTypes.size(); ++i) {
        auto squad = makeSquad(army.info.armyTypes[i], army.info.armyNums[i]);
        // Squads are placed by their front ranks, so the distance is the depth of the squad in
        // front plus this one's own space.
        if (i > 0) y += back * (army.squads.back()->getSize().height + squad->getSpace());
        squad->setPosition(y * skewX, y);
        squad->stand();
        army.panel->addChild(squad, static_cast<int>(i) * (defends ? -1 : 1));      // who stands lower is in front
        army.squads.push_back(squad);
        rows.push_back({kindOf({static_cast<int>(i), army.info.armyTypes[i]}), army.info.armyNums[i]});
    }
    army.list.emplace(widget(defends ? "Panel_defenderList" : "Panel_attackerList"), widget("Panel_row"), rows, defends);
}

// --- bout after bout

void UI_battle::boutStep()
{
    if (over) return;
    if (bout == film.bouts.size()) return finish();
    const BattleBout& next = film.bouts[bout++];
    enter(attacker, next.attacker);
    enter(defender, next.defender);
    // If either side loses nothing, one blow settles the bout; otherwise the losses are spread
    // over three.
    const bool oneSided = next.attacker.loss == 0 || next.defender.loss == 0;
    strikes = oneSided ? 1 : 3;
    strike = 0;
    // The defender is given the attacker's time, so that both arrive together. If the attacker
    // stays, the 0 lets the defender go at its own pace.
    double seconds = attacker.advances ? march(attacker, 0) : 0;
    if (defender.advances) seconds = march(defender, seconds);
    if (seconds > 0) layer->after(seconds, [this] { onArrived(); });
    else onArrived();
}

void UI_battle::enter(Army& army, const BattleSquad& squad)
{
    // Compared before `fighting` is overwritten. A squad that survived the last bout keeps its
    // place and doesn't march.
    army.advances = squad.place != army.fighting.place;     // before the first bout that is the place of the traps
    army.fighting = squad;
    army.lossShown = 0;
    army.list->select(army.row());
}

// The squad goes where the one before it fought, and all behind it follow.
double UI_battle::march(Army& army, double seconds)
{
    const auto place = static_cast<std::size_t>(army.fighting.place);
    const double forward = army.side == BattleMatrix::DEFENDER ? -1 : 1;
    // The panel moves, so squads keep their positions inside it. For place 2 the shift is squad
    // 1's position minus squad 2's, which brings squad 2 to where squad 1 fought. Squad 0 covers
    // 180 points at 120 a second in 1.5 seconds; the vertical scale cancels out.
    const Vec way = place == 0 ? Vec{forward * marchY * skewX * RA_scaleX, forward * marchY * RA_scaleY}
                               : army.squads[place - 1]->position() - army.squads[place]->position();
    if (seconds == 0) seconds = std::abs(way.y) / (armySpeed * RA_scaleY);
    for (std::size_t i = place; i < army.squads.size(); ++i) army.squads[i]->advance();
    army.panel->run(action::moveBy(seconds, way));
    return seconds;
}

void UI_battle::onArrived()
{
    if (over) return;
    for (const Army* army : {&attacker, &defender}) {
        for (auto i = static_cast<std::size_t>(army->fighting.place + 1); i < army->squads.size(); ++i) army->squads[i]->stand();
    }
    // The attacker's blows time both sides. A callback on the defender too would count every
    // strike twice.
    attacker.current().attack(strikes, [this] { onAttack(); });
    defender.current().attack(strikes);
}

void UI_battle::onAttack()
{
    if (over) return;
    ++strike;
    showLoss(attacker);
    showLoss(defender);
    if (strike < strikes) return;
    // If both fall, the attacker's death carries the callback and the defender's has none, since
    // two would start two bouts. If neither falls, the next bout starts at once.
    bool waits = false;
    for (const Army* army : {&attacker, &defender}) {
        if (!army->falls()) army->current().stand();
        else if (std::exchange(waits, true)) army->current().die();
        else army->current().die([this] { boutStep(); });
    }
    if (!waits) boutStep();
}

void UI_battle::showLoss(Army& army) const
{
    constexpr double seconds = 1, rise = 80;
    // Rounded up, and exact at the last strike: a loss of 10 over 3 strikes gives 4, 7 and 10,
    // shown as -4, -3 and -3.
    const std::int64_t loss = (army.fighting.loss * strike + strikes - 1) / strikes;
    const std::int64_t more = loss - std::exchange(army.lossShown, loss);
    army.list->show(army.row(), army.fighting.count - loss);
    if (more == 0) return;
    army.loss->setText(-more);
    // The number from the last strike may still be rising, so it is stopped and put back before it
    // starts again.
    army.loss->stopAllActions();
    army.loss->setPosition(0, 0);
    army.loss->setOpacity(255);
    army.loss->run(action::moveBy(seconds, {0, rise}));
    army.loss->run(action::fadeOut(seconds));
}

// --- the end

void UI_battle::finish()
{
    const Ref<UI> alive(this);                              // whoever is told may close it
    over = true;
    for (const Army* army : {&attacker, &defender}) {
        // A fallen squad is passed over. The maximum keeps a place below zero from turning into a
        // huge index.
        const int first = army->fighting.place + (army->falls() ? 1 : 0);
        for (auto i = static_cast<std::size_t>(std::max(first, 0)); i < army->squads.size(); ++i) army->squads[i]->cheer();
    }
    // The callback may have closed the screen. onRemove() has then started the background music,
    // which this tune would replace.
    if (end() && isValid()) playMusic(won ? "battle_win.mp3" : "battle_fail.mp3", false);
}

bool UI_battle::end()
{
    // Emptied before the call: if the callback closes the screen, onRemove() comes back here and
    // finds nobody left to tell.
    const EndCallback tell = std::exchange(endCallback, {});
    if (tell) tell(film.attackerInfo, film.defenderInfo, *this);
    return static_cast<bool>(tell);
}
