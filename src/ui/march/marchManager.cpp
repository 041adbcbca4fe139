/*
 * Shows the armies outside the city and carries out the player's orders for them. The button
 * redraws its number and glow when messages arrive, and a tap opens the list. The list clones one
 * card per army and keeps the cards by army id. From then on the heartbeat only updates bars and
 * times, looking each army up again in player.marchMgr, while a MARCH_MANAGER message rebuilds
 * everything. Button taps carry just an id and a function to act, which looks the army up before
 * it does anything.
 */
#include "ui/march/marchManager.h"

#include "dataMgr/marchMgr.h"
#include "game.h"
#include "player.h"
#include "playerData/marchRules.h"
#include "scene/kingdomMap.h"
#include "ui/item/armySpeedItem.h"
#include "ui/march/recall.h"
#include "ui/march/viewArmy.h"
#include "ui/msgBox/msgBox.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/text.h"
#include "vq/uiEffect.h"
#include "vq/uiHelper.h"

#include <cmath>

using namespace engine;
using globalData::ARMY_BUTTON;
using globalData::ARMY_TYPE;
using vq::lang::getStrByID;

// --- the button

UI_marchMgrBtn::UI_marchMgrBtn()
{
    openPlain("bigMapArmyBtn.json");
    onTap("Image_armies", [this] { addUI(make<UI_marchManagerUI>()); });
    listen<MSG::MARCH_ARMY_NUM_CHANGE>([this] { showNumber(); });
    listen<MSG::MARCH_MANAGER>([this] { showConflict(); });
    showNumber();
    showConflict();
}

void UI_marchMgrBtn::showNumber()
{
    const std::int64_t number = player.marchMgr->getFieldArmyNum();
    widget("Image_badge").setVisible(number > 0);
    label("Label_number").setText(number);
}

void UI_marchMgrBtn::showConflict()
{
    constexpr int light = 4;
    const bool conflict = player.marchMgr->getConflict();
    // The glow is made at the first conflict and kept as a child of the picture. Later calls only
    // show or hide it, so no second one is added, and before any conflict there is nothing to
    // hide.
    if (conflict && !glow) {
        auto& picture = widget<Image>("Image_soldier");
        glow = vq::uiEffect::inLight(picture, light);
        picture.addChild(glow);
    }
    if (glow) glow->setVisible(conflict);
}

// --- the list

namespace {

int captionOf(ARMY_TYPE state)
{
    static constexpr int captions[] = {1300, 5094, 5093, 1313, 5096, 5095, 5097, 5095, 5184, 5386, 5385, 5184, 5093};
    // States count from 1 and captions from 0, so state 3 reads place 2, text 5093. State 0 wraps
    // round to a huge unsigned number, fails the bounds check and gets the first caption, 1300,
    // like a state past the table.
    const std::size_t place = static_cast<std::size_t>(state) - 1;
    return captions[place < std::size(captions) ? place : 0];
}

// Whoever can be hurried is on his way somewhere; the others are where they are.
std::string placeOf(const ArmyInfo& army)
{
    if (globalData::ARMY_FUNC(army.marchType).speedup) return vq::format(getStrByID(5102), army.pEnd.x, army.pEnd.y);
    const ServerListRow* kingdom = player.serverMgr->getMyPosServer();
    return vq::format(getStrByID(5101), kingdom ? kingdom->name : std::string(), army.pEnd.x, army.pEnd.y);
}

void showBar(Node& panel, double share, const std::string& text)
{
    panel.get<ProgressBar>("ProgressBar_time").setPercent(100 * share);
    panel.get<Label>("Label_time").setText(text);
}

std::string timeLeft(int caption, std::int64_t end)
{
    const std::int64_t left = std::max<std::int64_t>(end - player.getServerTime(), 0);
    return getStrByID(caption) + " " + vq::datetime::strTime(left);
}

}  // namespace

UI_marchManagerUI::UI_marchManagerUI()
{
    openPage("armyMgr.json", getStrByID(5123));
    pattern = loadLayout(config.dirUI.root + "armyRow.json");
    // The enemy row is held by its own reference before it leaves the card pattern. Cards cloned
    // afterwards start without it, and addEnemies clones one row for each enemy.
    enemyPattern = &pattern->get("Panel_enemy");
    enemyPattern->removeFromParent();
    listen<MSG::MARCH_MANAGER>([this] { refreshShow(); });
    refreshShow();
}

void UI_marchManagerUI::heartbeat(double dt)
{
    UI::heartbeat(dt);
    updateInfo();
}

// Rows and cards are cleared together, so updateInfo never touches a card of an earlier list. The
// early return leaves cards empty, and the heartbeat then has nothing to update.
void UI_marchManagerUI::refreshShow()
{
    ListView& rows = list("ListView_armies");
    rows.clear();
    cards.clear();
    const bool nobody = player.marchMgr->getFieldArmyNum() == 0;
    widget("Panel_empty").setVisible(nobody);
    if (nobody) return;
    for (const auto& [id, army] : player.marchMgr->getFieldArmy()) {
        const Ref<Node> card = loadItem(army);
        addEnemies(*card, army);
        addButtons(*card, army);
        cards[id] = card;
        rows.append(card);
    }
    updateInfo();
}

Ref<Node> UI_marchManagerUI::loadItem(const ArmyInfo& army) const
{
    Ref<Node> card = pattern->clone();
    card->get<Label>("Label_state").setText(getStrByID(captionOf(army.marchType)));
    card->get<Image>("Image_state").setImage(MarchMgr::getMarchIcon(army.marchType));
    card->get<Label>("Label_lord").setText(getStrByID(5099) + player.getName());
    card->get<Label>("Label_soldiers").setText(getStrByID(5100) + std::to_string(army.number));
    card->get<Label>("Label_place").setText(placeOf(army));
    if (army.hero) card->get<Image>("Image_head").setImage(config.dirUI.heroHeadpic + army.image + ".png");

    const ResourcesRow* field = army.marchType == ARMY_TYPE::SOURCE_ING ? game.data.resources.bySid(army.name2) : nullptr;
    // growth lies one below the resource's sid: growth 1 leads to row 2. Armies in other states,
    // and fields or resources not found in the tables, show no goods picture.
    const ResInfoRow* goods = field ? game.data.resInfo.bySid(field->growth + 1) : nullptr;
    auto& picture = card->get<Image>("Image_goods");
    picture.setVisible(goods != nullptr);
    if (goods) picture.setImage(config.dirUI.common + goods->image);

    card->get("Panel_time").setVisible(globalData::ARMY_FUNC(army.marchType).loadingBar);
    card->get("Panel_next").setVisible(army.marchType == ARMY_TYPE::SOURCE_GOLD);
    return card;
}

void UI_marchManagerUI::addEnemies(Node& card, const ArmyInfo& army) const
{
    for (const int place : army.enemyIndex) {
        const Ref<Node> row = enemyPattern->clone();
        // The tag remembers the enemy's index, by which updateInfo finds that army again.
        row->setTag(place);
        row->get<Label>("Label_target").setText(vq::format(getStrByID(5280), army.pEnd.x, army.pEnd.y));
        card.get("Stack_enemies").addChild(row);
    }
}

void UI_marchManagerUI::addButtons(Node& card, const ArmyInfo& army)
{
    const auto& functions = globalData::ARMY_FUNC(army.marchType).func;
    for (std::size_t i = 0; i < functions.size(); ++i) {
        // Buttons are named from 1, so function 0 belongs to Button_1. The tap keeps id and
        // function by value, since the army may have changed or gone by then.
        auto& button = card.get<Button>("Button_" + std::to_string(i + 1));
        button.setVisible(functions[i] != ARMY_BUTTON::NOTHING);
        if (functions[i] == ARMY_BUTTON::CANCEL_RALLY) button.setCaption(getStrByID(2412));
        onTap(button, [this, id = army.id, function = functions[i]] { act(id, function); });
    }
}

void UI_marchManagerUI::updateInfo()
{
    const std::int64_t now = player.getServerTime();
    for (const auto& [id, card] : cards) {
        const ArmyInfo* army = player.marchMgr->getArmy(id);
        if (!army) continue;
        const Progress progress = progressAt(now, army->tStart, army->tEnd, army->resCanLoaded);
        // These two states show an amount against what the army can load, the others their
        // remaining time. For SOURCE_GOLD the main bar shows doneShare and the second bar, visible
        // only there, shows next; SOURCE_ING fills by plain share.
        const bool diamonds = army->marchType == ARMY_TYPE::SOURCE_GOLD;
        Node& time = card->get("Panel_time");
        if (diamonds || army->marchType == ARMY_TYPE::SOURCE_ING)
            showBar(time, diamonds ? progress.doneShare : progress.share,
                    fmt::format("{} {}/{}", getStrByID(5107), progress.done, army->resCanLoaded));
        else showBar(time, progress.share, timeLeft(1507, army->tEnd));
        card->get<ProgressBar>("ProgressBar_next").setPercent(100 * progress.next);
        for (const Ref<Node>& row : card->get("Stack_enemies").children())
            if (const ArmyInfo* enemy = player.marchMgr->getEnemyArmyByIndex(row->tag()))
                showBar(*row, progressAt(now, enemy->tStart, enemy->tEnd).share, timeLeft(5281, enemy->tEnd));
    }
}

// --- the buttons

void UI_marchManagerUI::act(std::int64_t id, ARMY_BUTTON button)
{
    const ArmyInfo* army = player.marchMgr->getArmy(id);
    if (!army) return;
    switch (button) {
    case ARMY_BUTTON::RECALL:
        // backCost decides whether the recall costs an item. The list closes only if the army
        // turns, otherwise it stays open.
        return recallArmy(*this, id, globalData::ARMY_FUNC(army->marchType).backCost, [this](bool turned) {
            if (turned) close();
        });
    case ARMY_BUTTON::VIEW: return addUI(make<UI_viewArmy>(*army));
    case ARMY_BUTTON::GO_TO: return goTo(*army);
    case ARMY_BUTTON::SPEED_UP: return addUI(make<UI_armySpeedItem>(id));
    case ARMY_BUTTON::CANCEL_RALLY: return cancelRally(id);
    case ARMY_BUTTON::NOTHING: return;
    }
}

void UI_marchManagerUI::cancelRally(std::int64_t id)
{
    UI_msgBox::ask(*this, 5185, 5186, [id] { player.marchMgr->cancelRallyWar(id); });
}

void UI_marchManagerUI::goTo(const ArmyInfo& army)
{
    // The map goes to where the army should be now, on a straight line between start and end. With
    // x from 100 to 200 and a share of 0.25, it goes to x 125.
    const double share = progressAt(player.getServerTime(), army.tStart, army.tEnd).share;
    const auto between = [share](int from, int to) { return static_cast<int>(std::lround(std::lerp(from, to, share))); };
    if (const Ref<kingdomMap> map = kingdomMap::find())
        map->gotoPosition({between(army.pStart.x, army.pEnd.x), between(army.pStart.y, army.pEnd.y)});
    close();
}
