/*
 * Lets the player choose soldiers and hero and turns the choice into one request to the server.
 * Sliders, number boxes and buttons change `choice`, `all` or `hero` and then call updateUIInfo(),
 * which writes the widgets anew from that state. The march button leads through march(),
 * checkTime() and send() to done(), and the first two can stop for a message or a question. done()
 * takes the soldiers out of the city, hands the reply to marchMgr and informs whoever opened the
 * screen. The tutorial goes round all this by guideMarch().
 */
#include "ui/march/march.h"

#include "dataMgr/guide.h"
#include "dataMgr/hero.h"
#include "dataMgr/marchMgr.h"
#include "dataMgr/soldierManager.h"
#include "game.h"
#include "player.h"
#include "playerData/helper.h"
#include "scene/kingdomMap.h"
#include "ui/battleAnimation.h"
#include "ui/common/dialogs.h"
#include "ui/guide/guideSteps.h"
#include "ui/march/marchHints.h"
#include "ui/msgBox/msgBox.h"
#include "vq/common.h"
#include "vq/datetime.h"
#include "vq/hints.h"
#include "vq/lang.h"

#include <charconv>
#include <cmath>

using namespace engine;
using globalData::MARCH_TYPE;
using vq::lang::getStrByID;

namespace {

constexpr int diamonds = 0;                         // `growth` of a field
constexpr int guideReinforce = 2009, guideAttack = 7012;

bool joinsOthers(MARCH_TYPE type)
{
    return type == MARCH_TYPE::REINFORCE || type == MARCH_TYPE::DONATE;
}

// The smaller of troop size and room at the goal: with 5000 per troop, a room of 1200 gives 1200
// and -1 gives 5000. A room of 0 is a real limit and lets nobody go.
std::int64_t roomFor(const MarchExtra& extra)
{
    const std::int64_t most = player.helper->getNumPerTroop();
    return extra.maxNumber >= 0 ? std::min(most, extra.maxNumber) : most;
}

// The tutorial lends a hundred to a lord who has none yet.
Army marchers()
{
    constexpr std::int64_t lent = 100;
    return player.guide->isFinished() ? player.soldierManager->getCityArmy() : Army({lent, 0, 0, 0});
}

// Why the hero can't go, as title and text; 0: he can.
std::pair<int, int> heroRefusal(MARCH_TYPE type)
{
    const Hero::BaseInfo& hero = player.hero->getBaseInfo();
    switch (hero.state) {
    case Hero::CAUGHT: return {5170, 5171};
    case Hero::SLAIN: return {5172, 5173};
    case Hero::LOST: return {5174, 5175};
    default: break;
    }
    // A hero in one of the states above is refused for that first, then one who already leads an
    // army. Only after that does the purpose count: he never goes along to join others.
    if (hero.armyID != 0) return {5176, 5177};
    return joinsOthers(type) ? std::pair(5178, 5179) : std::pair(0, 0);
}

// The operation of channel 6, with what it needs besides army and place.
Record orderOf(MARCH_TYPE type, const MarchTarget& target, const MarchExtra& extra)
{
    enum Operation { OCCUPY = 2, ATTACK = 3, JOIN = 6, RALLY = 7, FORTRESS = 13 };
    // Both marches on the fortress share one operation and differ in `param`: -1 sets out at once,
    // any other value is the index of the waiting time.
    constexpr int directly = -1;
    Record order;
    switch (type) {
    case MARCH_TYPE::OCCUPY_EMPTY: return {{"type", OCCUPY}};
    case MARCH_TYPE::ATTACK_FORTRESS: return {{"type", FORTRESS}, {"param", directly}};
    case MARCH_TYPE::RALLY_FORTRESS: return {{"type", FORTRESS}, {"param", extra.rallyTime}};
    case MARCH_TYPE::RALLY_CITY: return {{"type", RALLY}, {"param", extra.rallyTime}};
    case MARCH_TYPE::REINFORCE:
    case MARCH_TYPE::DONATE:
        // Both join an army that isn't the player's own. The id names the rally, and 0 stands for
        // plain reinforcement.
        order = {{"type", JOIN}, {"id", type == MARCH_TYPE::DONATE ? extra.armyID : 0}};
        if (target.k != 0) order["k"] = target.k;
        return order;
    // Purposes without a case of their own, OCCUPY_RESOURCE among them, go out under this
    // operation.
    default: return {{"type", ATTACK}};
    }
}

}  // namespace

// The sid decides where there is one, and without a known server of the player the answer is then
// no. Otherwise a `kx` of 0 is enough to mean home, whatever `ky` holds.
bool MarchTarget::inMyKingdom() const
{
    const ServerListRow* mine = player.serverMgr->getMyPosServer();
    if (k != 0) return mine && mine->sid == k;
    return kx == 0 || player.serverMgr->isMyPosServer(kx, ky);
}

void UI_march::openMarchUI(UI& parent, const MarchTarget& target, MARCH_TYPE type, const MarchExtra& extra, Callback callBack)
{
    constexpr int marchOpened = 2008;
    parent.addUI(make<UI_march>(target, type, extra, std::move(callBack)));
    // Comes after the screen is made, because its constructor sets up the steps of the tutorial.
    player.guide->stepEx({marchOpened});
}

// `choice` is built from the member `extra`, so that has to stay declared before it.
UI_march::UI_march(const MarchTarget& target_, MARCH_TYPE type_, const MarchExtra& extra_, Callback callBack_)
    : target(target_), type(type_), extra(extra_), callBack(std::move(callBack_)),
      choice(marchers(), roomFor(extra))
{
    openPage("march.json", getStrByID(5630));
    widget<Image>("Image_head").setImage(config.dirUI.headPicture(player.hero->getBaseInfo().sid));
    label("Label_name").setText(player.getName());
    onTap("Image_hero", [this] { tickHero(); });
    onTap("Button_all", [this] { chooseAll(); });
    onTap("Button_march", [this] { march(); });

    ListView& list = this->list("ListView_soldiers");
    const Ref<Node> pattern = list.takeTemplate("Panel_soldier");
    // Types of which there are none get no row. updateUIInfo() depends on this, as it divides by
    // the most of each row.
    for (int soldier = 1; soldier <= globalData::TOTAL_LEVEL; ++soldier)
        if (choice.mostOf(soldier) > 0) addRow(*pattern, soldier);
    label("Label_empty").setVisible(rows.empty());
    updateUIInfo();

    if (type == MARCH_TYPE::OCCUPY_RESOURCE && extra.sourceType == diamonds) {
        widget<Image>("Image_load").setImage(config.dirUI.common + "gold4.png");
        // The hint goes to the scene, since this screen is added to its parent only after the
        // constructor. A stored value other than 0 keeps it away.
        if (player.getGatherGoldHint() == 0 && game.curScene) game.curScene->addModalUI(make<UI_goldMarchHint>());
    }
    // chooseAll() switches back and forth, so calling it with soldiers already chosen could clear
    // them again.
    const auto sendAll = [this] { if (choice.empty()) chooseAll(); };
    guideSteps(*this, {{.steps = {guideReinforce, 2011}, .control = "Button_march", .begins = sendAll, .act = [this] { guideMarch(true); }},
                       {.steps = {guideAttack}, .control = "Button_march", .begins = sendAll, .act = [this] { guideMarch(false); }},
                       {.steps = {2010, 7010}, .begins = [] { player.guide->stepEx({2010, 7010}); }}});
}

// --- choosing

void UI_march::addRow(const Node& pattern, int soldier)
{
    const Ref<Node> row = pattern.clone();
    // For a type without info the picture and name of the layout stay.
    if (const ArmyRow* info = Army::infoOf(soldier)) {
        row->get<Image>("Image_soldier").setImage(config.dirUI.soldier + info->image);
        row->get<Label>("Label_soldier").setText(info->name);
    }
    row->get<Label>("Label_type").setText(player.soldierManager->getTypeName(soldier));
    rows.push_back({soldier, &row->get<Slider>("Slider_number"), vq::uiHelper::labelBind2EditBox(row->get<Label>("Label_number")),
                    &row->get<Label>("Label_rest")});
    // Good only until the next row is added, as the vector may then move its elements. The
    // handlers therefore keep the type or a pointer to the box, not this reference.
    Row& added = rows.back();
    added.slider->onChanged([this, soldier](int percent) {
        const auto most = static_cast<double>(choice.mostOf(soldier));
        // The slider counts in percent of what can be had: 30 of 250 soldiers gives 75.
        choose(soldier, static_cast<std::int64_t>(vq::common::round(percent * most / 100)), true);
    });
    added.count->setNumbersOnly();
    added.count->addEditCallBack([this, soldier, typed = added.count.get()] {
        std::int64_t number = 0;                    // also for what is no number
        const std::string& text = typed->getString();
        // On failure from_chars leaves the number at 0, for an empty box as for one too large for
        // 64 bits. It stops at the first character that is no digit, so 12a counts as 12.
        std::from_chars(text.data(), text.data() + text.size(), number);
        choose(soldier, number, false);
    });
    list("ListView_soldiers").append(row);
}

// The widgets are filled from `choice` afterwards and not from `number`, so they show what it has
// made of the wish. Types start at 1, so 0 spares no slider.
void UI_march::choose(int soldier, std::int64_t number, bool bySlider)
{
    choice.choose(soldier, number);
    updateUIInfo(bySlider ? soldier : 0);
}

void UI_march::chooseAll()
{
    all = !all;
    if (all) choice.chooseAll();
    else choice.clear();
    // A hero who can't go is left out without a message here; only a tap on his own box tells why.
    hero = all && heroRefusal(type).first == 0;
    updateUIInfo();
}

void UI_march::tickHero()
{
    // While there is a reason against him the tick can't be changed, so he is never ticked by hand
    // against heroRefusal().
    if (const auto [title, text] = heroRefusal(type); title != 0)
        return addModalUI(make<UI_successBox>(getStrByID(title), getStrByID(text)));
    hero = !hero;
    updateUIInfo();
}

// Also works out `seconds`, which checkTime() and done() use later. Every change of soldiers or
// hero has to end here, or they would go by an old time.
void UI_march::updateUIInfo(int keepSlider)
{
    for (const Row& row : rows) {
        const std::int64_t chosen = choice[row.type], most = choice.mostOf(row.type);
        // The slider under the finger is left alone, because rounding would make it jump: 40
        // percent of 3 soldiers chooses 1, and that written back would be 33 percent.
        if (row.type != keepSlider) row.slider->setPercent(static_cast<int>(std::lround(100.0 * static_cast<double>(chosen) / static_cast<double>(most))));
        row.count->setString(std::to_string(chosen));
        row.rest->setText(most - chosen);
    }
    const Army army = choice.army();
    const bool near = target.inMyKingdom();
    // No time can be given for another kingdom. The 0 isn't used for a march, since march()
    // refuses such a goal.
    seconds = near ? army.calcMarchTime(target.x, target.y, hero) : 0;
    label("Label_total").setText(fmt::format("{}/{}", choice.total(), choice.limit()));
    // Load becomes units of the field: 1000 at a rate of 4 gives 250. A rate of 0 is taken as 1,
    // so nothing is divided by zero.
    label("Label_load").setText(army.getArmyLoaded(hero) / std::max<std::int64_t>(extra.pickupRate, 1));
    label("Label_time").setText(near ? vq::datetime::strTime(seconds) : getStrByID(5517));
    widget<Image>("Image_hero").setImage(config.dirUI.common + (hero ? "check_on.png" : "check_off.png"));
    auto& button = widget<Button>("Button_all");
    button.setImage(config.dirUI.common + (all ? "tab2_on.png" : "tab2_off.png"));
    button.caption().setTextColor(all ? Color{81, 47, 14} : Color{255, 244, 208});
}

// --- off they go

void UI_march::march()
{
    if (!target.inMyKingdom()) return addModalUI(make<UI_successBox>(getStrByID(5517), getStrByID(5518)));
    if (choice.empty()) return addModalUI(make<UI_successBox>(getStrByID(5198), getStrByID(5199)));
    // The question comes only when the hero could go but isn't ticked. If he goes or can't go
    // there is nothing to decide.
    if (hero || heroRefusal(type).first != 0) return checkTime(hero);
    addModalUI(make<UI_marchNoHeroWarning>([this, alive = Ref<UI>(this)](bool withHero) { checkTime(withHero); }));
}

// A rally doesn't wait for those who come late.
void UI_march::checkTime(bool withHero)
{
    // With 300 seconds left and a way of 400 the player is asked first; with exactly 400 left he
    // counts as in time. An `endTime` of 0 means that there is nothing to miss.
    const bool late = type == MARCH_TYPE::DONATE && extra.endTime != 0 && extra.endTime - player.getServerTime() < seconds;
    if (!late) return send(withHero);
    UI_msgBox::ask(*this, 5525, 5526, [this, withHero] { send(withHero); });
}

void UI_march::send(bool withHero)
{
    // Type n is sent under entry n - 1, so the order here has to match that of the types. All four
    // are sent, also those with 0 soldiers.
    constexpr const char* fields[] = {"in", "an", "ca", "app"};
    constexpr int channel = 6;
    Record order = orderOf(type, target, extra);
    // Taken out beforehand, because the record is moved away in the call below.
    const int operation = static_cast<int>(vq::num(order, "type"));
    if (withHero) order["hero"] = 1;
    for (int soldier = 1; soldier <= std::ssize(fields); ++soldier) order[fields[soldier - 1]] = choice[soldier];
    order["x"] = target.x;
    order["y"] = target.y;
    operate(&widget("Button_march"), channel, operation, std::move(order), [this](const Record& reply) { done(reply); },
            [this](const Record&) { close(); });
}

void UI_march::done(const Record& reply)
{
    enum Hint { SET_OUT = 1005, JOINS = 1017 };
    const Army army = choice.army();
    vq::showMsg(joinsOthers(type) ? JOINS : SET_OUT, choice.total());
    player.soldierManager->armyLeave(army);
    player.marchMgr->moved(reply);
    // Runs before anything closes, so the caller's screens are still open.
    if (callBack) callBack(army, seconds, hero);
    // Over the kingdom map all screens go; elsewhere only this one does, and the one beneath shows
    // again.
    if (kingdomMap::find()) closeAll();
    vq::uiHelper::playSound("march.wav");
    close();
}

// The tutorial marches without a server: a tap on the button is all that it waits for.
void UI_march::guideMarch(bool reinforces)
{
    // close() may drop the last reference to this screen, whose members are still needed below.
    const Ref<UI> alive(this);
    close();
    // Reinforcing reports an empty army and no time, so nobody leaves the city; attacking shows a
    // battle instead.
    if (!reinforces) addUI(make<UI_battleAnimation>(UI_battleAnimation::ATTACK));
    else if (callBack) callBack({}, 0, false);
    player.guide->stepEx({guideReinforce, 2011, guideAttack});
}
