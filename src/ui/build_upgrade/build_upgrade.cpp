/*
 * Shows what a building step costs and brings, and starts it on request. A nonzero newKind means a
 * new building on the plot, otherwise the standing one is raised; isNew keeps that choice for all
 * methods. fill() draws the page from kind and step, and heartbeat() calls it again when the level
 * has changed. start() and finishNow() send the request, and accepted() books the result on the
 * player's side.
 */
#include "ui/build_upgrade/build_upgrade.h"

#include "dataMgr/buildingMgr.h"
#include "dataMgr/guide.h"
#include "game.h"
#include "obj/cdBox.h"
#include "player.h"
#include "playerData/helper.h"
#include "scene/city/showtype.h"
#include "ui/build_upgrade/levelGains.h"
#include "ui/guide/guideSteps.h"
#include "vq/lang.h"
#include "vq/tables/cityRows.h"
#include "vq/text.h"
#include "vq/uiHelper.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {
constexpr int channel = 1, buildOperation = 1, upgrade = 4, upgradeNow = 6;
}

// kind and step are initialised from isNew, so isNew must stay declared ahead of them.
UI_buildUpgrade::UI_buildUpgrade(const Building& building_, std::int64_t newKind)
    : building(building_), isNew(newKind != 0), kind(isNew ? game.data.building.bySid(newKind) : building.bInfo),
      step(isNew ? game.data.upgradeStep(newKind, 0) : building.nextStep())
{
    openStep("build_upgrade.json", isNew && kind ? kind->name : std::string(), {CDTYPE::BUILD, 2027, 2413, 2411});
    widget<Button>("ImageView_upgrade").setCaption(getStrByID(isNew ? 2023 : 2058));
    widget<Button>("ImageView_now").setCaption(getStrByID(2020));
    fill();
    if (isNew) {                                        // the lone button stands in the middle
        widget("Panel_now").setVisible(false);
        Node& button = widget("Panel_upgrade");
        // Centres by the scaled width: a button of 200 at scale 1 in a panel of 600 gets x = (600
        // - 200) / 2 = 200.
        button.setPosition((widget("Panel_buttons").size().width - button.size().width * button.scaleX()) / 2, button.position().y);
    }
    guideSteps(*this, {{{4005, 4013}, [this] {          // a busy builder would ask for an item that is needed later
        return player.cdBox->running(CDTYPE::BUILD) ? nullptr : findWidget("ImageView_upgrade");
    }}});
}

void UI_buildUpgrade::fill()
{
    if (!isNew) layer->get<Label>("BitmapLabel_title").setText(vq::format(getStrByID(2040), building.build.lv + 1));
    showBuilding();
    clearRows();
    // Without a step the building is at its highest level: no buttons, and the list stays cleared.
    showButtons(step != nullptr);
    if (step) fillList();
}

// The building may rise while its page is open. What is on its way to the server stays as it was shown.
void UI_buildUpgrade::heartbeat(double dt)
{
    StepScreen::heartbeat(dt);
    if (isNew || loading()) return;
    // Taken before update(), which may change the level; only a difference leads to a redraw.
    const int shown = building.build.lv;
    building.update();
    // The building may also have vanished from its plot, and then there is nothing left to raise.
    if (!building.built()) return close();
    if (building.build.lv == shown) return;
    // Must come before fill(), which would otherwise show the costs of the step already done.
    step = building.nextStep();
    fill();
}

void UI_buildUpgrade::showBuilding()
{
    if (!kind) return;
    std::string picture = isNew && step ? config.dirUI.building + step->img : building.imgPath;
    if (kind->showtype == showtype::wall) picture += "_gate.png";
    vq::uiHelper::fitImage(widget<Image>("ImageView_build"), picture);
    label("Label_info").setText(isNew ? kind->desc : levelGains(*kind, building.build.lv));
}

void UI_buildUpgrade::fillList()
{
    const std::vector<Need> items = itemNeeds(step->costSids, step->costNums);
    addTitle(getStrByID(isNew ? 2026 : 2025));
    addQueue();
    // A leading -1 stands for no required building, just like an empty list.
    if (!step->mustBuildSid.empty() && step->mustBuildSid.front() != -1)
        addNeeds(buildingNeeds(step->mustBuildSid, step->mustBuildLv), isNew ? std::string() : getStrByID(2059));
    addNeeds(resourceNeeds(step->costs));
    addNeeds(items);

    // step->level is the level the step starts from, so the row one below it is the step that led
    // to the present level.
    const UpgradeRow* reached = isNew ? nullptr : game.data.upgradeStep(step->buildSid, step->level - 1);
    addTitle(getStrByID(isNew ? 2029 : 2030));
    addReward(vq::format(getStrByID(2031), step->addExp), "icon_exp.png");
    // Points in the table are totals, so only the growth is shown: 120 after 100 gives 20. A new
    // building has no earlier row and shows the full number.
    addReward(vq::format(getStrByID(2032), step->point - (reached ? reached->point : 0)), "attack_icon.png");
    // The free time is taken off first. A real time of 300 with 360 free gives -60, which
    // setPrice() receives as 0.
    const std::int64_t time = player.helper->getBuildRealCD(step->cd) - player.helper->getFreeCD();
    setPrice({.costs = step->costs, .time = std::max<std::int64_t>(time, 0), .items = items});
}

// --- the step itself

void UI_buildUpgrade::start()
{
    // A new building is addressed by its block and names the kind. A raise is addressed by the
    // building's own bsid and names the type.
    const Record fields = isNew ? Record{{"index", building.block->sid}, {"sid", kind->sid}}
                                : Record{{"index", building.build.bsid}, {"side", kind->type}};
    operate(&widget("ImageView_upgrade"), channel, isNew ? buildOperation : upgrade, fields,
            [this](const Record& reply) { accepted(reply, false); }, [this](const Record&) { closeAll(); });
}

// Only for raises: the constructor hides this button for a new building, so the fields need no
// second form.
void UI_buildUpgrade::finishNow()
{
    operate(&widget("ImageView_now"), channel, upgradeNow, {{"index", building.build.bsid}, {"side", kind->type}},
            [this](const Record& reply) { accepted(reply, true); }, [this](const Record&) { closeAll(); });
}

// Runs once the server has agreed. A step finished at once starts no countdown, and only a new
// building is entered in buildingMgr here.
void UI_buildUpgrade::accepted(const Record& reply, bool instantly)
{
    // The level after the step: a new building starts from level 0 and is recorded as 1.
    const BuildingRecord plot{kind->sid, step->level + 1, building.build.bsid, kind->type};
    if (!instantly) player.cdBox->build(isNew ? CdInfo::BUILDING : CdInfo::UPGRADE, plot, vq::num(reply, "cd"));
    spend();
    if (isNew) player.buildingMgr->build(plot);
    closeAll();
    player.guide->stepEx({4005, 4013});
}
