/*
 * Runs the list and the two buttons of a page that offers one step. A derived page is to call
 * openStep first, then clearRows, the add methods in the order the rows should stand, and setPrice
 * last, since that works out the buttons and the diamond price from the rows present. Later news
 * of resources or items goes through stockChanged, while heartbeat watches the needs and the
 * countdown. Whether queueRow is set decides what the main button does.
 */
#include "ui/common/stepScreen.h"

#include "dataMgr/buildingMgr.h"
#include "dataMgr/itemBag.h"
#include "dataMgr/resourceMgr.h"
#include "obj/building.h"
#include "obj/cdBox.h"
#include "player.h"
#include "playerData/quickly.h"
#include "ui/build_upgrade/build_upgrade.h"
#include "ui/common/countdown.h"
#include "ui/msgBox/msgBox.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/uiEffect.h"
#include "vq/uiHelper.h"

#include <algorithm>

using namespace engine;
using vq::lang::getStrByID;

void StepScreen::openStep(const std::string& head, const std::string& title, const Queue& queue_)
{
    queue = queue_;
    openPage("step.json", title);
    const Ref<Node> upper = loadLayout(config.dirUI.root + head);
    vq::uiHelper::uiAdaption(*upper);
    root->addChild(upper);

    // The patterns leave the list here and addRow puts in clones of them, so clearRows can empty
    // the list without losing any.
    ListView& rows = list("ListView_info");
    titleRow = rows.takeTemplate("Panel_title");
    busyRow = rows.takeTemplate("Panel_queue");
    needRow = rows.takeTemplate("Panel_need");
    rewardRow = rows.takeTemplate("Panel_reward");
    linkRow = rows.takeTemplate("Panel_link");
    shine = vq::uiEffect::btnUpgrade(widget("ImageView_upgrade"));
    onTap("ImageView_upgrade", [this] {
        // The row stands only while another work runs, so the tap turns from speeding up to
        // starting once heartbeat has dropped it.
        if (queueRow) askToSpeedUp(*this, queue.cdType, queue.boxTitle, queue.boxText);
        else start();
    });
    onTap("ImageView_now", [this] { finishNow(); });
    listen<MSG::RESOURCE_CHANGED>([this] { stockChanged(); });
    listen<MSG::ITEM_CHANGED>([this] { stockChanged(); });
}

// --- the list

void StepScreen::clearRows()
{
    // These three go together: a queueRow left behind would still turn taps to speeding up, and
    // old needs would still hold the buttons back.
    list("ListView_info").clear();
    needs.clear();
    queueRow = nullptr;
}

Ref<Node> StepScreen::addRow(const Ref<Node>& pattern, const std::string& text)
{
    Ref<Node> row = pattern->clone();
    if (!text.empty()) row->get<Label>("Label_desc").setText(text);
    list("ListView_info").append(row);
    return row;
}

void StepScreen::addTitle(const std::string& text)
{
    addRow(titleRow, text);
}

void StepScreen::addQueue()
{
    if (!player.cdBox->running(queue.cdType)) return;
    queueRow = addRow(busyRow, {});
    showCountdown(*queueRow, queue.cdType, getStrByID(queue.row));
    auto& button = queueRow->get<Button>("ImageView_speedUp");
    button.setCaption(getStrByID(2414));
    vq::uiEffect::innerGlow(button, 1);
    onTap(button, [this] { openSpeedUp(*this, queue.cdType); });
}

void StepScreen::addNeeds(const std::vector<Need>& added, const std::string& buildingButton)
{
    for (const Need& each : added) {
        const bool isBuilding = each.kind == Need::BUILDING;
        // A stock gets the text 2028, a building the caller's text, and the other kinds an empty
        // one.
        const std::string button = isBuilding ? buildingButton : each.isStock() ? getStrByID(2028) : std::string();
        const NeedRow& row = needs.emplace_back(each, addRow(needRow, {}), button);
        // The handler keeps a copy of the need, since `added` is the caller's and `needs` may move
        // its rows as it grows.
        onTap(row.row().get("ImageView_buy"), [this, each, isBuilding] {
            if (isBuilding) goToBuilding(each.id);
            else openShopFor(each, *this);
        });
    }
}

void StepScreen::addReward(const std::string& text, const std::string& icon)
{
    addRow(rewardRow, text)->get<Image>("ImageView_icon").setImage(config.dirUI.common + icon);
}

void StepScreen::addLink(const std::string& text, std::function<void()> open)
{
    onTap(addRow(linkRow, text)->get("ImageView_bg"), std::move(open));
}

void StepScreen::goToBuilding(std::int64_t missing)
{
    constexpr double slide = 0.2;
    const BuildingRecord* highest = player.buildingMgr->getMaxLvBuildingBySid(missing);
    if (!highest) {
        UI_msgBox::tell(*this, 1191, 2060);
        return;
    }
    auto next = make<UI_buildUpgrade>(Building(*highest));
    closeAll();
    addUI(next);
    next->moveIn(2, slide);
}

// --- what may be done now

void StepScreen::setPrice(Price price_)
{
    // Without needs in the list met() is true, so both buttons come out enabled; a page with no
    // step to take hides them through showButtons.
    price = std::move(price_);
    label("Label_time").setText(vq::datetime::strTime(price.time));
    stockChanged();
}

void StepScreen::showButtons(bool shown)
{
    widget("Panel_now").setVisible(shown);
    widget("Panel_upgrade").setVisible(shown);
}

// Goes by the state each row last took in refresh(). With stocksToo false a short stock is let
// pass, while a missing building still fails.
bool StepScreen::met(bool stocksToo) const
{
    return std::ranges::all_of(needs, [&](const NeedRow& row) { return row.met() || (!stocksToo && row.need().isStock()); });
}

// A busy queue alone leaves the main button usable: it then offers to speed up. Diamonds make up for missing stocks.
void StepScreen::refreshButtons()
{
    const bool enabled = met(true);
    setEnabled("ImageView_upgrade", enabled);
    shine->setVisible(enabled);
    setEnabled("ImageView_now", met(false));
}

void StepScreen::stockChanged()
{
    // Rows first: refreshButtons reads what they remember.
    for (NeedRow& row : needs) row.refresh();
    refreshButtons();
    std::vector<Quickly::NeededItem> items;
    for (const Need& item : price.items) items.push_back({item.id, item.amount});
    label("Label_price").setText(player.quicklyMgr->getDiamondCost(price.costs, price.time, items));
}

void StepScreen::heartbeat(double dt)
{
    UI::heartbeat(dt);
    // A building or research that was missing may be finished while the page is open.
    if (std::ranges::any_of(needs, [](const NeedRow& row) { return row.met() != row.need().met(); })) stockChanged();
    // The call renews the countdown on each beat, and its false result is the sign to drop the
    // row.
    if (!queueRow || showCountdown(*queueRow, queue.cdType, getStrByID(queue.row))) return;
    list("ListView_info").remove(queueRow);
    queueRow = nullptr;
}

void StepScreen::spend() const
{
    for (const NeedRow& row : needs) row.need().spend();
}
