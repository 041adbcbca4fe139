/*
 * Lists the kinds of buildings for an empty plot and opens the building page for the one tapped.
 * The constructor walks the building table, keeps the kinds that match the plot's type and puts
 * those that can be built now on top. Each row carries its kind in its tag, or full, and both
 * choose() and entryOf() rely on that tag. The kind wanted by the main quest is highlighted and
 * scrolled into view.
 */
#include "ui/buildList/buildList.h"

#include "dataMgr/buildingMgr.h"
#include "dataMgr/guide.h"
#include "dataMgr/questManager.h"
#include "game.h"
#include "obj/buildingKind.h"
#include "player.h"
#include "ui/build_upgrade/build_upgrade.h"
#include "ui/guide/guideSteps.h"
#include "ui/common/need.h"
#include "ui/msgBox/msgBox.h"
#include "vq/lang.h"
#include "vq/tables/cityRows.h"
#include "vq/tables/systemRows.h"
#include "vq/text.h"
#include "vq/uiHelper.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

constexpr int full = -1;                            // tag of a row whose kind can't be built once more

// The kind that the current main quest wants built; none: 0.
std::int64_t questKind()
{
    constexpr int buildOnEmptyPlot = 2;
    // While the guide is still running the quest counts as 0, so no row is highlighted then.
    const std::int64_t current = player.guide->isFinished() ? player.questManager->getDoingMainQuestInfo() : 0;
    const QuestsRow* quest = current ? game.data.quests.bySid(current) : nullptr;
    // parameter1 is read as a kind only for quests of this showtype; for others the result is 0.
    return quest && quest->showtype == buildOnEmptyPlot ? quest->parameter1 : 0;
}

}  // namespace

UI_buildList::UI_buildList(const Building& plot_) : plot(plot_)
{
    openPage("buildList.json", getStrByID(2300 + plot.build.bType));
    label("Label_83").setText(getStrByID(2303));
    ListView& rows = list("ListView_building");
    const Ref<Node> pattern = rows.takeTemplate("Panel_itemBuilding");
    // At least 1, because the level less one serves as an index below.
    const auto mainLv = static_cast<std::size_t>(std::max(player.buildingMgr->getBuildingMaxLvBySid(buildingKind::mainBuilding), 1));
    const std::int64_t wanted = questKind();
    Node* wantedRow = nullptr;
    for (const BuildingRow& kind : game.data.building) {
        const int built = player.buildingMgr->getBuildingNumBySid(kind.sid);
        const UpgradeRow* step = game.data.upgradeStep(kind.sid, 0);
        // Kinds at their final maximum are left out altogether. Those without a first step must go
        // too, since makeRow() reads that step unchecked.
        if (kind.type != plot.build.bType || built >= kind.maxCount || !step) continue;
        const bool open = std::ranges::all_of(buildingNeeds(step->mustBuildSid, step->mustBuildLv), &Need::met);
        // One entry for each level of the main building, the last one holding for all levels
        // beyond. With counts {1, 2, 3}, level 2 allows 2 and level 10 allows 3.
        const int allowed = kind.count.empty() ? 0 : static_cast<int>(kind.count[std::min(mainLv, kind.count.size()) - 1]);
        const Ref<Node> row = makeRow(kind, *pattern, open, built, allowed);
        // Each buildable kind goes to the very top, so among themselves these stand in reverse
        // table order.
        if (open && built < allowed) rows.insert(0, row);
        else rows.append(row);
        if (kind.sid == wanted) wantedRow = row;
    }
    if (wantedRow) {
        highlight(*wantedRow);
        constexpr int seenAtOnce = 4;
        // Looked up only after the loop, because later insertions at the top shift the rows.
        const int index = rows.indexOf(wantedRow);
        if (index >= seenAtOnce) rows.showItem(static_cast<std::size_t>(index));
    }
    const auto rowOf = [this](std::int64_t kind) {
        return [this, kind] { return entryOf(kind); };
    };
    guideSteps(*this, {{{4004}, rowOf(buildingKind::farm)}, {{4012}, rowOf(buildingKind::barracks)}});
}

Ref<Node> UI_buildList::makeRow(const BuildingRow& kind, const Node& pattern, bool open, int built, int allowed)
{
    Ref<Node> row = pattern.clone();
    // Only an open kind can be full. One whose needs aren't met keeps its sid, so a tap still
    // opens the page that lists those needs.
    row->setTag(open && built >= allowed ? full : static_cast<int>(kind.sid));
    vq::uiHelper::fitImage(row->get<Image>("ImageView_building"),
                           config.dirUI.building + game.data.upgradeStep(kind.sid, 0)->img);
    row->get<Label>("Label_name").setText(kind.name);
    row->get<Label>("Label_desc").setText(kind.buildDesc);
    row->get("ImageView_notOpen").setVisible(!open);
    row->get("Label_num").setVisible(open);
    row->get<Label>("Label_num").setText(vq::format("(%d/%d)", built, allowed));
    onTap(row->get("ImageView_bg"), [this, tag = row->tag()] { choose(tag); });
    return row;
}

void UI_buildList::highlight(Node& row)
{
    Node& frame = row.get("Panel_frame_0_1_0");
    frame.setVisible(true);
    frame.run(action::forever(action::sequence({action::fadeOut(0.8), action::fadeIn(0.4)})));
    Node& arrow = row.get("Image_point");
    arrow.setVisible(true);
    // The pulse is relative to the layout's own scale: it swells by a tenth and returns to exactly
    // this size.
    const double size = arrow.scaleX();
    arrow.run(action::forever(action::sequence({action::scaleTo(0.8, 1.1 * size), action::scaleTo(0.4, size)})));
}

void UI_buildList::choose(std::int64_t kind)
{
    if (kind == full) {
        UI_msgBox::tell(*this, 6034, 2305);
        return;
    }
    auto next = make<UI_buildUpgrade>(plot, kind);
    addUI(next);
    next->moveIn(2, 0.2);
    close();
    if (kind == buildingKind::farm) player.guide->stepEx({4004});
    if (kind == buildingKind::barracks) player.guide->stepEx({4012});
}

// A full row has the tag -1 and so isn't found by its kind; the guide then gets nullptr, as for a
// kind that isn't listed.
Node* UI_buildList::entryOf(std::int64_t kind)
{
    for (const Ref<Node>& row : list("ListView_building").items())
        if (row->tag() == kind) return row->find("ImageView_bg");
    return nullptr;
}
