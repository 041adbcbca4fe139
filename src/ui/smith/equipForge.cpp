/*
 * Lets the player lay materials in four slots and turns them into equipment, for silver over time
 * or for diamonds at once. A tap changes `slots`, then showSlots, showDesign and showPrices run
 * one after the other, so counts, design, quality and buttons all follow from the slots. While a
 * forging runs, refresh fills the slots from the countdown's record and taps no longer change
 * them. Both requests carry order(), and their replies book the result before the page is
 * refreshed.
 */
#include "ui/smith/equipForge.h"

#include "dataMgr/equipBag.h"
#include "dataMgr/itemBag.h"
#include "dataMgr/resourceMgr.h"
#include "game.h"
#include "obj/cdBox.h"
#include "player.h"
#include "playerData/orderSettled.h"
#include "playerData/quickly.h"
#include "ui/common/countdown.h"
#include "ui/common/equipTile.h"
#include "ui/item/resourceItem.h"
#include "ui/item/speedItem.h"
#include "ui/msgBox/msgBox.h"
#include "ui/smith/craftingInfo.h"
#include "ui/smith/equipDesign.h"
#include "ui/smith/equipInfo.h"
#include "ui/smith/qualityPanel.h"
#include "vq/lang.h"
#include "vq/uiEffect.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

constexpr std::size_t slotCount = 4;
constexpr int silverItems = 1;

std::string slotName(std::size_t slot)
{
    return "Panel_slot" + std::to_string(slot + 1);
}

}  // namespace

// `cells` and `shine` must exist before the first refresh, which uses both. The chosen materials
// come after it, because choose needs to know whether a forging is running. They pass the same
// checks as taps, so those beyond the stock or the four slots are dropped.
UI_equipForge::UI_equipForge(const Materials& chosen) : slots(slotCount)
{
    openPage("equipForge.json", getStrByID(2900));
    cells.emplace(list("ListView_goods"), [this](Node& cell, std::int64_t sid) { onTap(cell, [this, sid] { choose(sid); }); });
    for (std::size_t slot = 0; slot < slotCount; ++slot) onTap(slotName(slot), [this, slot] { takeBack(slot); });
    onTap("Button_clear", [this] {
        for (std::size_t slot = 0; slot < slotCount; ++slot) takeBack(slot);
    });
    onTap("Panel_preview", [this] {
        if (design) addModalUI(make<UI_equipInfo>(*design, quality));
    });
    onTap("Panel_silver", [this] { addUI(make<UI_resourceItem>(silverItems)); });
    onTap("Button_designs", [this] { addUI(make<UI_equipDesign>()); });
    onTap("Button_moreInfo", [this] { addModalUI(make<UI_craftingInfo>()); });
    onTap("Button_speedUp", [this] { addUI(make<UI_speedItem>(CDTYPE::EQUIP)); });
    onTap("Button_forge", [this] { forge(); });
    onTap("Button_forgeNow", [this] { forgeNow(); }, "buy.wav");
    shine = vq::uiEffect::btnUpgrade(widget("Button_forge"));
    if (std::ranges::any_of(game.data.equip, canMake)) vq::uiEffect::btnUpgrade(widget("Button_designs"));
    listen<MSG::RESOURCE_CHANGED>([this] { showPrices(); });
    // Only marks the page. The next heartbeat rebuilds it, once for however many messages came
    // before.
    listen<MSG::ITEM_CHANGED>([this] { itemsChanged = true; });
    refresh();
    for (const std::int64_t sid : chosen) choose(sid);
}

void UI_equipForge::heartbeat(double dt)
{
    UI::heartbeat(dt);
    // showCountdown stands first so that it runs on each heartbeat, even when changed items alone
    // would force the refresh. A result that differs from isForging means that a forging has begun
    // or ended.
    if (showCountdown(widget("Panel_progress"), CDTYPE::EQUIP) != isForging || itemsChanged) refresh();
}

void UI_equipForge::refresh()
{
    itemsChanged = false;
    const CdInfo& work = player.cdBox->getCDInfo(CDTYPE::EQUIP);
    // The old state is kept to tell a forging that has just ended from a page that was idle all
    // along. In the second case the player's choice must survive the refresh.
    const bool wasForging = std::exchange(isForging, work.cd > 0);
    if (isForging) slots = vq::numbers(work.materials);
    else if (wasForging) slots.clear();             // they are in the new piece
    slots.resize(slotCount);
    // Takes materials off the slots until the stock covers the rest. With {5, 5, 0, 0} and one
    // piece of 5 left, the first slot sees 2 > 1 and is emptied; the second then sees 1 > 1, which
    // is false, and stays.
    for (std::size_t slot = 0; slot < slotCount && !isForging; ++slot)
        if (std::ranges::count(slots, slots[slot]) > player.getItemNum(slots[slot])) slots[slot] = 0;
    widget("Panel_progress").setVisible(showCountdown(widget("Panel_progress"), CDTYPE::EQUIP));
    widget("Button_clear").setVisible(!isForging);
    cells->show(Goods::MATERIALS);
    showSlots();
}

void UI_equipForge::choose(std::int64_t sid)
{
    const auto free = std::ranges::find(slots, 0);
    // Pieces already laid count against the stock: with two owned and two on the slots, 2 >= 2
    // refuses a third.
    if (isForging || free == slots.end() || std::ranges::count(slots, sid) >= player.getItemNum(sid)) return;
    *free = sid;
    showSlots();
}

void UI_equipForge::takeBack(std::size_t slot)
{
    if (isForging || slots[slot] == 0) return;
    // showSlots corrects only the sids that still lie on a slot, so the full stock is shown first.
    // With 5 owned and two laid, taking one back sets 5 and showSlots then makes it 4; if it was
    // the last one, 5 stands.
    cells->setCount(slots[slot], player.getItemNum(slots[slot]));
    slots[slot] = 0;
    showSlots();
}

void UI_equipForge::showSlots()
{
    for (std::size_t slot = 0; slot < slotCount; ++slot) {
        showGood(widget(slotName(slot)), goodOf(slots[slot]));
        if (!isForging) cells->setCount(slots[slot], player.getItemNum(slots[slot]) - std::ranges::count(slots, slots[slot]));
    }
    showDesign();
}

void UI_equipForge::showDesign()
{
    const MakeOdds odds = getMakeOdds(slots);
    // The running work names its own piece, so the design need not be derived from the materials.
    // It is null when the slots make nothing.
    design = isForging ? game.data.equip.bySid(player.cdBox->getCDInfo(CDTYPE::EQUIP).equip) : designOf(slots);
    quality = odds.top;
    widget("Panel_tile").removeAllChildren();
    if (design) widget("Panel_tile").addChild(makeEquipTile({.sid = design->sid, .lv = quality}));
    const bool empty = std::ranges::count(slots, 0) == static_cast<std::ptrdiff_t>(slotCount);
    constexpr int chooseMaterials = 122701, makesNothing = 122702;
    label("Label_equip").setText(design ? design->name : getStrByID(empty ? chooseMaterials : makesNothing));
    if (!isForging) {                               // those of a running work stay as they were
        widget("Panel_odds").setVisible(design != nullptr);
        showOdds(widget("Panel_odds"), &odds);
    }
    showPrices();
}

void UI_equipForge::showPrices()
{
    // Guards the calls that dereference `design`: without one, or during a forging, the prices are
    // 0 and both forge buttons are disabled.
    const bool ready = design && !isForging;
    label("Label_silver").setText(player.getResourceShow("silver"));
    label("Label_cost").setText(ready ? design->cost : 0);
    label("Label_price").setText(ready ? priceNow() : 0);
    setEnabled("Button_forge", ready);
    setEnabled("Button_forgeNow", ready);
    shine->setVisible(ready);
}

std::int64_t UI_equipForge::priceNow() const
{
    // Needs a design. The diamonds cover both its silver cost and the time that forging would
    // take.
    return player.quicklyMgr->getDiamondCost({0, design->cost, 0, 0, 0, 0}, forgingTime(*design));
}

Record UI_equipForge::order() const
{
    return {{"sid", design->sid}, {"materialsid", slots}};
}

void UI_equipForge::forge()
{
    if (player.getResource("silver") < design->cost) {
        UI_msgBox::ask(*this, 2904, 2905, [this] { addUI(make<UI_resourceItem>(silverItems)); });
        return;
    }
    // The design and slots are copied into the handler, as the page may show others by the time
    // the reply comes.
    operate(&widget("Button_forge"), 7, 2, order(), [this, made = design, used = slots](const Record& reply) {
        forgingBegan(*made, used, reply);
        refresh();
    });
}

void UI_equipForge::forgeNow()
{
    showPrices();
    if (!canPayGold(*this, priceNow())) return;
    operate(nullptr, 7, 8, order(), [this, made = design, used = slots](const Record& reply) {
        forgedAtOnce(*made, used, reply);
        // isForging was never set on this path, so refresh would not clear the slots itself and
        // would leave materials lying there if enough were still owned.
        slots.assign(slotCount, 0);
        refresh();
    });
}
