/*
 * Lets the player load resources with sliders and sends them to a member of the alliance. The
 * constructor sets the target, travel time, load and tax rate before addRow, which caps each
 * slider by the load. A moved slider passes through choose, which adjusts the shared chosen
 * amounts, and showAmounts redraws numbers, sliders, tax and the send button from them. send
 * checks kingdom and distance first, and the player's stock is reduced only after the server's
 * reply.
 */
#include "ui/market/sourceHelp.h"

#include "dataMgr/buildingMgr.h"
#include "dataMgr/serverMgr.h"
#include "dataMgr/soldierManager.h"
#include "game.h"
#include "obj/alliance/alliance.h"
#include "obj/buildingKind.h"
#include "player.h"
#include "playerData/globalData.h"
#include "playerData/helper.h"
#include "playerData/marchRules.h"
#include "ui/common/dialogs.h"
#include "vq/common.h"
#include "vq/datetime.h"
#include "vq/hints.h"
#include "vq/lang.h"
#include "vq/tables/armyRows.h"
#include "vq/tables/cityRows.h"
#include "vq/tables/itemRows.h"
#include "vq/text.h"

#include <cmath>
#include <numeric>

using namespace engine;
using vq::lang::getStrByID;

namespace {

constexpr double longestWay = 3600;

// The carts go as fast as the slowest soldiers; the best market halves the way.
double secondsTo(const MapPosition& target)
{
    constexpr int bestMarket = 21;
    std::int64_t pace = 0;
    for (int type = 1; type <= globalData::TOTAL_LEVEL; ++type)
        if (const ArmyRow* soldier = player.soldierManager->getArmyInfoByType(type))
            pace = std::max(pace, player.helper->getResourceTransTime(soldier->moveSpeed, type));
    const ServerMgr::Position home = player.serverMgr->getMyPosition();
    // pace is the time for one unit of distance, so the largest value belongs to the slowest
    // soldiers. For a target 3 and 4 tiles off at pace 60, the distance is 5 and the way takes 300
    // seconds, or 150 with a market of level 21.
    const double seconds = std::hypot(target.x - home.x, target.y - home.y) * static_cast<double>(pace);
    return player.buildingMgr->getBuildingMaxLvBySid(buildingKind::market) == bestMarket ? seconds / 2 : seconds;
}

}  // namespace

UI_sourceHelp::UI_sourceHelp(std::int64_t memberId)
{
    const Member* member = player.getAlliance()->getMemberByID(memberId);
    if (!member) {
        close();
        return;
    }
    target = member->position;
    near = target.k == player.serverMgr->getMyPosServerID();
    seconds = secondsTo(target);
    // Without a market row load stays 0, so every slider is capped at 0 and locked.
    if (const MarketRow* market = game.data.market.atLevel(player.buildingMgr->getBuildingMaxLvBySid(buildingKind::market))) {
        load = market->donateMax;
        taxRate = market->taxRate;
    }
    openPage("sourceHelp.json", getStrByID(1701));
    label("Label_name").setText(member->name);
    label("Label_taxRate").setText(vq::format(getStrByID(1703), taxRate));
    label("Label_time").setText(near ? vq::datetime::strTime(seconds) : getStrByID(5516));
    ListView& list = this->list("ListView_resources");
    const Ref<Node> pattern = list.takeTemplate("Panel_resource");
    for (std::size_t kind = 0; kind < kinds; ++kind) addRow(*pattern, kind);
    onTap("Button_send", [this] { send(); });
    showAmounts();
}

void UI_sourceHelp::addRow(const Node& pattern, std::size_t kind)
{
    constexpr std::size_t silver = 2;
    // The five kinds are consecutive rows of the table: kind 0 is sid 2, kind 4 is sid 6.
    const ResInfoRow* resource = game.data.resInfo.bySid(static_cast<std::int64_t>(silver + kind));
    if (!resource) return;
    const std::int64_t stock = player.getResource(resource->code);
    const Ref<Node> node = pattern.clone();
    // Under a load of 800, a stock of 500 gives a most of 500 and a stock of 2000 gives 800.
    Row& row = rows[kind] = {resource->code, std::min(stock, load), &node->get<Slider>("Slider_number"), &node->get<Label>("Label_number")};
    node->get<Image>("ImageView_resource").setImage(config.dirUI.common + resource->imageBig);
    node->get<Label>("Label_resource").setText(resource->name);
    node->get<Label>("Label_stock").setText(player.getResourceShow(resource->code));
    row.slider->setTouchEnabled(row.most > 0);
    row.slider->onChanged([this, kind](int percent) { choose(kind, percent); });
    list("ListView_resources").append(node);
}

std::int64_t UI_sourceHelp::total() const
{
    return std::accumulate(chosen.begin(), chosen.end(), std::int64_t{0});
}

void UI_sourceHelp::choose(std::size_t kind, int percent)
{
    // The percentage counts from most, not from the load: with a most of 800, 25 asks for 200.
    // changeShare then receives the load as the limit that all kinds share.
    const auto amount = static_cast<std::int64_t>(vq::common::round(static_cast<double>(rows[kind].most) * percent / 100));
    changeShare(chosen, kind, amount, load, true);
    showAmounts(kind);
}

// The slider under the player's finger is left alone, as a rounded percentage set back could make
// it jump. The default, kinds, equals no index, so then no slider is left out for that reason.
void UI_sourceHelp::showAmounts(std::size_t movedByHand)
{
    for (std::size_t kind = 0; kind < kinds; ++kind) {
        const Row& row = rows[kind];
        if (!row.slider) continue;
        row.amount->setText(chosen[kind]);
        if (kind != movedByHand && row.most > 0)
            row.slider->setPercent(static_cast<int>(std::lround(100.0 * static_cast<double>(chosen[kind]) / static_cast<double>(row.most))));
    }
    label("Label_load").setText(vq::format("%d/%d", total(), load));
    // The tax is only shown: a total of 1000 at rate 10 gives 100, while send orders the full
    // amounts.
    label("Label_tax").setText(static_cast<std::int64_t>(vq::common::round(static_cast<double>(total() * taxRate) / 100)));
    setEnabled("Button_send", total() > 0);
}

void UI_sourceHelp::send()
{
    constexpr int sent = 1006;
    const auto refuse = [this](int title, int text) { addModalUI(make<UI_successBox>(getStrByID(title), getStrByID(text))); };
    if (!near) return refuse(5516, 5518);
    // A way of exactly 3600 seconds still passes.
    if (seconds > longestWay) return refuse(5076, 5075);
    Record order{{"x", target.x}, {"y", target.y}, {"k", target.k}};
    for (std::size_t kind = 0; kind < kinds; ++kind) order[rows[kind].code] = chosen[kind];
    operate(&widget("Button_send"), 6, 5, std::move(order), [this](const Record&) {
        for (std::size_t kind = 0; kind < kinds; ++kind) player.expendResource(rows[kind].code, chosen[kind]);
        vq::showMsg(sent, total());
        close();
    });
}
