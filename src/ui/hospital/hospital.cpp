/*
 * Lets the player choose wounded soldiers by type and sends them to be healed, over time or at
 * once. Types count from 1 while the arrays count from 0, so code that crosses between them adds
 * or subtracts one. A choice arrives as a message from the popup or through chooseAll(). refresh()
 * then limits it to who can still be healed and derives costs, time, price and the state of the
 * buttons. showWounded() builds rows without numbers, so refresh() has to follow it.
 */
#include "ui/hospital/hospital.h"

#include "dataMgr/resourceMgr.h"
#include "dataMgr/soldierManager.h"
#include "game.h"
#include "obj/cdBox.h"
#include "player.h"
#include "playerData/quickly.h"
#include "ui/common/costPanels.h"
#include "ui/common/countdown.h"
#include "ui/hospital/soldierHeal.h"
#include "ui/informationBuilding/levelTable.h"
#include "ui/item/resourceItem.h"
#include "ui/item/speedItem.h"
#include "ui/msgBox/msgBox.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/text.h"
#include "vq/uiEffect.h"

#include <numeric>

using namespace engine;
using vq::lang::getStrByID;

namespace {

constexpr int channel = 5, healOverTime = 7, healNow = 11;

// Whom the player can still choose: not those who are being healed.
SoldierCounts healable()
{
    SoldierCounts counts;
    // Slot i holds type i + 1. Raising negative numbers to 0 keeps the upper bound valid for the
    // clamp in refresh() and stops one type from lowering the sum of the others.
    for (std::size_t i = 0; i < counts.size(); ++i)
        counts[i] = std::max<std::int64_t>(player.soldierManager->getHealableSoldierNum(static_cast<int>(i) + 1), 0);
    return counts;
}

std::int64_t sum(const SoldierCounts& counts)
{
    // The 64-bit start value sets the type of the running total; a plain 0 would add up in int.
    return std::accumulate(counts.begin(), counts.end(), std::int64_t{0});
}

}  // namespace

UI_hospital::UI_hospital(const Building& building_) : building(building_)
{
    openPage("hospital.json", building.bInfo->name);
    ListView& rows = list("ListView_wounded");
    // Both rows are kept as members because showWounded() appends them anew at each rebuild.
    nobody = rows.takeTemplate("Panel_nobody");
    more = rows.takeTemplate("Panel_more");
    // The optional is filled only here, since the rows need the list that openPage() brings.
    cells.emplace(rows, "unitCell.json");
    shine = vq::uiEffect::btnUpgrade(widget("Button_heal"));
    shineAll = vq::uiEffect::btnUpgrade(widget("Button_all"));

    onTap("Button_all", [this] { chooseAll(); });
    onTap("Button_heal", [this] { startHealing(); });
    // The price is read at the tap, so it is the one the last refresh() worked out. `alive` is not
    // used in the body; it holds a reference to the page so that `this` is still valid when the
    // player answers.
    onTap("Button_now", [this] { askToPay(*this, price, 1502, 1508, [this, alive = Ref<UI>(this)] { heal(true); }); });
    onTap("ImageView_speedUp", [this] { addUI(make<UI_speedItem>(CDTYPE::REMEDY)); });
    onTap(more->get("Button_moreInfo"), [this] { addModalUI(make<UI_levelTable>(building)); });
    offerResources(*this, widget("Panel_costs"));

    listen<MSG::HOSPITAL_CHOOSE_SOLDIER>([this](const HealingCount& choice) {
        // at() throws for a type outside the array, and type 0 is caught too because -1 turns into
        // a huge index.
        chosen.at(static_cast<std::size_t>(choice.type - 1)) = choice.number;
        refresh();
    });
    listen<MSG::HOSPITAL_HEAL_FINISH>([this] { refresh(); });
    listen<MSG::HOSPITAL_HURT_REFRESH>([this] {
        // Rows are rebuilt only if a type turns up that has none; otherwise new numbers in the
        // present rows are enough.
        if (lacksCell()) showWounded();
        refresh();
    });
    listen<MSG::RESOURCE_CHANGED>([this] { refresh(); });
    showWounded();
    refresh();
}

void UI_hospital::showWounded()
{
    cells->clear();
    // These are plain pointers into the cells just cleared, so they must be emptied in the same
    // step or refresh() would write to rows that are gone.
    cellOf = {};
    if (sum(healable()) == 0) list("ListView_wounded").append(nobody);
    else for (std::size_t i = 0; i < cellOf.size(); ++i) {
        const int type = static_cast<int>(i) + 1;
        const ArmyRow* soldier = player.soldierManager->getArmyInfoByType(type);
        // Rows go by the hurt army, not by healable(), so a type may have a row although none of
        // it can be chosen. A type without table data gets no row.
        if (!soldier || player.soldierManager->getHurtArmy().getSoldierNumberByType(type) <= 0) continue;
        Node& cell = cells->add();
        cell.get<Image>("ImageView_unit").setImage(config.dirUI.soldier + soldier->image);
        cell.get<Label>("Label_name").setText(soldier->name);
        onTap(cell.get("ImageView_bg"), [this, type] { choose(type); });
        cellOf[i] = &cell;
    }
    list("ListView_wounded").append(more);
}

// Battles bring soldiers of further kinds while the page is open.
bool UI_hospital::lacksCell() const
{
    const SoldierCounts there = healable();
    for (std::size_t i = 0; i < there.size(); ++i)
        if (there[i] > 0 && !cellOf[i]) return true;
    return false;
}

void UI_hospital::refresh()
{
    const SoldierCounts there = healable();
    for (std::size_t i = 0; i < chosen.size(); ++i) {
        // The limit comes before the check for a cell, so a type without a row is limited too.
        // With 30 chosen and 20 still healable, 20 stay chosen and the row shows 0 left.
        chosen[i] = std::clamp<std::int64_t>(chosen[i], 0, there[i]);       // some may have died meanwhile
        if (!cellOf[i]) continue;
        cellOf[i]->get<Label>("Label_number").setText(there[i] - chosen[i]);
        cellOf[i]->get<Label>("Label_chosen").setText(chosen[i]);
        cellOf[i]->get("Panel_chosen").setVisible(chosen[i] > 0);
    }
    const std::int64_t wounded = player.soldierManager->getHurtArmy().getSoldierTotalNumber();
    const std::int64_t capacity = player.soldierManager->getHurtUpLimit();
    label("Label_wounded").setText(vq::format("%d/%d", wounded, capacity));
    widget<ProgressBar>("ProgressBar_wounded").setShare(wounded, capacity);

    const SoldierRows soldiers = playerSoldiers();
    const Costs costs = healingCosts(soldiers, chosen);
    const std::int64_t time = healingTime(soldiers, chosen);
    // Kept in a member because the button for healing at once asks for this amount later.
    price = player.quicklyMgr->getDiamondCost(costs, time);
    showCosts(widget("Panel_costs"), costs, playerStocks());
    label("Label_price").setText(price);
    label("Label_time").setText(vq::datetime::strTime(time));

    const std::int64_t number = sum(chosen);
    label("Label_number").setText(number);
    for (const char* button : {"Button_heal", "Button_now"}) setEnabled(button, number > 0);
    shine->setVisible(number > 0);
    setEnabled("Button_all", sum(there) > 0);
    shineAll->setVisible(sum(there) > 0);
}

void UI_hospital::choose(int type)
{
    // The popup may spend what the other types leave, so this type's own choice is set to 0 before
    // the costs are taken off the stocks. With 30 of type 1 and 20 of type 2 chosen, opening type
    // 1 subtracts only the costs of the 20.
    SoldierCounts others = chosen;
    others.at(static_cast<std::size_t>(type - 1)) = 0;
    addModalUI(make<UI_soldierHeal>(type, minus(playerStocks(), healingCosts(playerSoldiers(), others))));
}

void UI_hospital::chooseAll()
{
    chosen = {};
    // exchange() returns the old flag while flipping it: the first tap finds true and chooses, the
    // second finds false and leaves the choice cleared.
    if (std::exchange(choosesAll, !choosesAll)) {
        const HealingChoice choice = chooseWounded(playerSoldiers(), healable(), playerStocks());
        chosen = choice.counts;
        const MsgBoxTexts texts{getStrByID(5194), getStrByID(5378), getStrByID(2028), getStrByID(5381)};
        // `scarce` is copied into the callback because `choice` is gone by the time the player
        // answers.
        if (choice.scarce != 0)
            addModalUI(make<UI_msgBox>(texts, [this, alive = Ref<UI>(this), scarce = choice.scarce] {
                addUI(make<UI_resourceItem>(scarce));
            }));
    }
    refresh();
}

void UI_hospital::startHealing()
{
    // While a treatment is running no new one is sent; the player is offered to speed up the
    // present one instead.
    if (player.cdBox->running(CDTYPE::REMEDY)) askToSpeedUp(*this, CDTYPE::REMEDY, 5156, 5157, true);
    else heal(false);
}

void UI_hospital::heal(bool atOnce)
{
    // A copy, because the choice can change before the reply comes, and the soldier manager must
    // be told the numbers that were sent.
    const SoldierCounts sent = chosen;
    const Record fields{{"in", sent[0]}, {"an", sent[1]}, {"ca", sent[2]}, {"app", sent[3]}};
    operate(nullptr, channel, atOnce ? healNow : healOverTime, fields, [this, sent, atOnce](const Record& reply) {
        if (atOnce) player.soldierManager->healSoldierFinish(sent);
        else player.soldierManager->timedHealStart(sent, vq::num(reply, "cd"));
        chosen = {};
        // Rows are rebuilt only when nobody is left to choose, to bring in the row that says so.
        // Otherwise refresh() updates the present ones.
        if (sum(healable()) == 0) showWounded();
        refresh();
    });
}

void UI_hospital::heartbeat(double dt)
{
    UI::heartbeat(dt);
    showWork(widget("Panel_work"), CDTYPE::REMEDY, getStrByID(1507));
}
