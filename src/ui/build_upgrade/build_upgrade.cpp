#include "ui/build_upgrade/build_upgrade.h"

#include "dataMgr/buildingMgr.h"
#include "dataMgr/guide.h"
#include "game.h"
#include "obj/cdBox.h"
#include "obj/cityView.h"
#include "player.h"
#include "playerData/helper.h"
#include "playerData/quickly.h"
#include "scene/city/showtype.h"
#include "ui/build_upgrade/levelGains.h"
#include "ui/common/countdown.h"
#include "ui/item/speedItem.h"
#include "ui/msgBox/msgBox.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/text.h"
#include "vq/uiEffect.h"
#include "vq/uiHelper.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {
constexpr int channel = 1, buildOperation = 1, upgrade = 4, upgradeNow = 6;
constexpr double slide = 0.2;
}

UI_buildUpgrade::UI_buildUpgrade(const Building& building_, std::int64_t newKind)
    : building(building_), isNew(newKind != 0), kind(isNew ? game.data.building.bySid(newKind) : building.bInfo),
      step(isNew ? game.data.upgradeStep(newKind, 0) : building.nextStep())
{
    const int next = isNew ? 1 : building.build.lv + 1;
    openPage("build_upgrade.json", isNew ? (kind ? kind->name : std::string()) : vq::format(getStrByID(2040), next));
    if (step) realTime = std::max<std::int64_t>(player.helper->getBuildRealCD(step->cd) - player.helper->getFreeCD(), 0);
    showBuilding();
    fillList();

    widget<Button>("ImageView_upgrade").setCaption(getStrByID(isNew ? 2023 : 2058));
    widget<Button>("ImageView_now").setCaption(getStrByID(2020));
    widget("Panel_now").setVisible(!isNew);
    label("Label_time").setText(vq::datetime::strTime(static_cast<double>(realTime)));
    shine = vq::uiEffect::btnUpgrade(widget("ImageView_upgrade"));
    showPrice();
    refreshButtons();

    onTap("ImageView_upgrade", [this] { start(); });
    onTap("ImageView_now", [this] { finishNow(); });
    listen<MSG::RESOURCE_CHANGED>([this] { stockChanged(); });
    listen<MSG::ITEM_CHANGED>([this] { stockChanged(); });
    listen<MSG::GUIDE_STEP>([this](int guideStep) { bindGuideUI(guideStep); });
}

void UI_buildUpgrade::showBuilding()
{
    if (!kind) return;
    std::string picture = isNew && step ? config.dirUI.building + step->img : building.imgPath;
    if (kind->showtype == showtype::wall) picture += "_gate.png";
    vq::uiHelper::fitImage(widget<Image>("ImageView_build"), picture);
    label("Label_info").setText(isNew ? kind->desc : levelGains(*kind, building.build.lv));
}

// --- the list: what it needs, then what it brings

void UI_buildUpgrade::fillList()
{
    ListView& rows = list("ListView_info");
    const Ref<Node> title = rows.takeTemplate("Panel_title");
    const Ref<Node> queue = rows.takeTemplate("Panel_queue");
    const Ref<Node> need = rows.takeTemplate("Panel_need");
    const Ref<Node> reward = rows.takeTemplate("Panel_reward");
    if (!step) return;

    addRow(*title, getStrByID(isNew ? 2026 : 2025));
    if (player.cdBox->running(CDTYPE::BUILD)) {
        queueRow = addRow(*queue, {});
        showCountdown(*queueRow, CDTYPE::BUILD, getStrByID(2027));
        auto& button = queueRow->get<Button>("ImageView_speedUp");
        button.setCaption(getStrByID(2414));
        vq::uiEffect::innerGlow(button, 1);
        onTap(button, [this] { addUI(make<UI_speedItem>(CDTYPE::BUILD)); });
    }
    const bool needsBuildings = !step->mustBuildSid.empty() && step->mustBuildSid.front() != -1;
    for (const auto& list : {needsBuildings ? buildingNeeds(step->mustBuildSid, step->mustBuildLv) : std::vector<Need>(),
                             resourceNeeds(step->costs), itemNeeds(step->costSids, step->costNums)})
        for (const Need& each : list) addNeed(each, *need);

    const UpgradeRow* reached = isNew ? nullptr : game.data.upgradeStep(step->buildSid, step->level - 1);
    addRow(*title, getStrByID(isNew ? 2029 : 2030));
    addRow(*reward, vq::format(getStrByID(2031), step->addExp), "icon_exp.png");
    addRow(*reward, vq::format(getStrByID(2032), step->point - (reached ? reached->point : 0)), "attack_icon.png");
}

Ref<Node> UI_buildUpgrade::addRow(const Node& pattern, const std::string& text, const std::string& icon)
{
    Ref<Node> row = pattern.clone();
    if (!text.empty()) row->get<Label>("Label_desc").setText(text);
    if (!icon.empty()) row->get<Image>("ImageView_icon").setImage(config.dirUI.common + icon);
    list("ListView_info").append(row);
    return row;
}

void UI_buildUpgrade::addNeed(const Need& need, const Node& pattern)
{
    const bool isBuilding = need.kind == Need::BUILDING;
    const std::string buttonText = !isBuilding ? getStrByID(2028) : isNew ? std::string() : getStrByID(2059);
    const NeedRow& row = needs.emplace_back(need, addRow(pattern, {}), buttonText);
    onTap(row.row().get("ImageView_buy"), [this, need, isBuilding] {
        if (isBuilding) goToBuilding(need.id);
        else openShopFor(need, *this);
    });
}

void UI_buildUpgrade::goToBuilding(std::int64_t missing)
{
    const BuildingRecord* highest = player.buildingMgr->getMaxLvBuildingBySid(missing);
    if (!highest) {
        addModalUI(make<UI_msgBox>(MsgBoxTexts{getStrByID(1191), getStrByID(2060), getStrByID(1209), {}}));
        return;
    }
    auto next = make<UI_buildUpgrade>(Building(*highest));
    closeAll();
    addUI(next);
    next->moveIn(2, slide);
}

// --- what may be done now

int UI_buildUpgrade::unmet(bool buildingsOnly) const
{
    return static_cast<int>(std::ranges::count_if(needs, [&](const NeedRow& row) {
        return !row.met() && (!buildingsOnly || row.need().kind == Need::BUILDING);
    }));
}

// A busy queue alone leaves the main button usable: it then offers to speed up.
void UI_buildUpgrade::refreshButtons()
{
    const bool enabled = step && unmet() == 0;
    setEnabled("ImageView_upgrade", enabled);
    shine->setVisible(enabled);
    setEnabled("ImageView_now", step && unmet(true) == 0);
}

void UI_buildUpgrade::showPrice()
{
    if (!step) return widget("Panel_now").setVisible(false);
    std::vector<Quickly::NeededItem> items;
    for (const Need& item : itemNeeds(step->costSids, step->costNums)) items.push_back({item.id, item.amount});
    label("Label_price").setText(player.quicklyMgr->getDiamondCost(step->costs, realTime, items));
}

void UI_buildUpgrade::stockChanged()
{
    for (NeedRow& row : needs)
        if (row.need().kind != Need::BUILDING) row.refresh();
    refreshButtons();
    showPrice();
}

void UI_buildUpgrade::heartbeat(double dt)
{
    UI::heartbeat(dt);
    if (!queueRow || showCountdown(*queueRow, CDTYPE::BUILD, getStrByID(2027))) return;
    list("ListView_info").remove(queueRow);
    queueRow = nullptr;
}

// --- the step itself

void UI_buildUpgrade::start()
{
    if (queueBusy()) return askToSpeedUp(*this, CDTYPE::BUILD, 2413, 2411);
    const Record fields = isNew ? Record{{"index", building.block->sid}, {"sid", kind->sid}}
                                : Record{{"index", building.build.bsid}, {"side", kind->type}};
    operate(&widget("ImageView_upgrade"), channel, isNew ? buildOperation : upgrade, fields,
            [this](const Record& reply) { accepted(reply, false); }, [this](const Record&) { closeAll(); });
}

void UI_buildUpgrade::finishNow()
{
    operate(&widget("ImageView_now"), channel, upgradeNow, {{"index", building.build.bsid}, {"side", kind->type}},
            [this](const Record& reply) { accepted(reply, true); }, [this](const Record&) { closeAll(); });
}

void UI_buildUpgrade::accepted(const Record& reply, bool instantly)
{
    const BuildingRecord plot{kind->sid, step->level + 1, building.build.bsid, kind->type};
    if (!instantly) {
        const auto cd = vq::num(reply, "cd");
        player.cdBox->initCDInfo(CDTYPE::BUILD, {cd, cd, isNew ? CdInfo::BUILDING : CdInfo::UPGRADE, plot.sid, plot.lv, plot.bType, plot.bsid});
    }
    for (const NeedRow& row : needs) row.need().spend();
    if (isNew) player.buildingMgr->build(plot);
    closeAll();
    player.guide->stepEx({4005, 4013});
}

void UI_buildUpgrade::bindGuideUI(int guideStep)
{
    if (guideStep != 4005 && guideStep != 4013) return;
    widget("Panel_bg").setVisible(true);
    Node& button = widget("ImageView_upgrade");
    player.guide->bind2Node(guideStep, &button, button.touchHandler());
}
