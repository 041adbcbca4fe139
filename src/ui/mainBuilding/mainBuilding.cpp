/*
 * Shows the city's identity and one summary row each for the army and the resources. The
 * constructor opens the page, takes the row template out of the list and then clones it for every
 * Kind, so the order of the enum is the order of the rows. A tap on a row opens its detail page,
 * and choosing another tab replaces this page with the profile. A rename comes back as
 * CHANGE_CITYNAME, which redraws the name alone.
 */
#include "ui/mainBuilding/mainBuilding.h"

#include "dataMgr/serverMgr.h"
#include "dataMgr/soldierManager.h"
#include "game.h"
#include "player.h"
#include "playerData/helper.h"
#include "ui/mainBuilding/cityChangeName.h"
#include "ui/mainBuilding/mainBuildLevel2.h"
#include "ui/mainBuilding/mainBuildingProfile.h"
#include "vq/common.h"
#include "vq/lang.h"
#include "vq/tables/cityRows.h"
#include "vq/tables/systemRows.h"
#include "vq/text.h"
#include "vq/uiHelper.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

std::vector<std::string> armyLines()
{
    const Army& army = player.soldierManager->getTotalArmy();
    return {vq::format(getStrByID(1908), army.getSoldierTotalNumber()),
            vq::format(getStrByID(5238), player.soldierManager->getCitySoldierLimit()),
            vq::format(getStrByID(1909), player.helper->getTroopNum()),
            vq::format(getStrByID(1910), player.helper->getNumPerTroop()), vq::format(getStrByID(1911), army.getArmyLoaded())};
}

std::vector<std::string> resourceLines(int resource)
{
    // Must match the number that resourceOf() gives for FOOD. Food gets the army's charge as an
    // extra line, so it has four lines and the other resources three.
    constexpr int food = 2;
    const std::string code(GameData::resType[static_cast<std::size_t>(resource)]);
    std::vector<std::string> lines{vq::format(getStrByID(1912), player.helper->getResOutput(resource))};
    if (resource == food) lines.push_back(vq::format(getStrByID(1913), player.soldierManager->getTotalArmy().getCharge()));
    lines.push_back(vq::format(getStrByID(1914), player.getResource(code)));
    lines.push_back(vq::format(getStrByID(1915), player.helper->getResCapacity(resource)));
    return lines;
}

}  // namespace

UI_mainBuilding::UI_mainBuilding(const Building& building_) : building(building_), tabs("ImageView_tab", 3, 1)
{
    openPage("mainBuilding.json", building.bInfo->name);
    tabs.wire(*root, [this] {
        // Keeps the page alive while addUI() and close() run on it; building and the chosen tab
        // are read before it closes.
        const Ref<UI> alive(this);
        addUI(make<UI_mainBuildingProfile>(building, tabs.chosen()));
        close();
    });
    const Ref<Node> summary = list("ListView_info").takeTemplate("Panel_summary");
    addCity();
    for (int kind = citySummary::ARMY; kind <= citySummary::MINE; ++kind) addSummary(*summary, kind);
    listen<MSG::CHANGE_CITYNAME>([this] { showName(); });
}

void UI_mainBuilding::addCity()
{
    const auto [x, y] = player.serverMgr->getMyPosition();
    const ServerListRow* kingdom = player.serverMgr->getMyServer();
    vq::uiHelper::fitImage(widget<Image>("ImageView_icon"), building.imgPath);
    label("Label_country").setText(getStrByID(5494) + "：" + player.serverMgr->getMyCountry());
    // Without a server row the kingdom's name is left empty, and the coordinates are still shown.
    label("Label_position").setText(vq::format(getStrByID(5101), kingdom ? kingdom->name : std::string(), x, y));
    onTap("ImageView_rename", [this] { addUI(make<UI_cityChangeName>()); });
    showName();
}

void UI_mainBuilding::showName()
{
    constexpr int longest = 12;
    // The cut applies to the formatted text, so whatever the string adds to the name counts
    // towards the 12.
    label("Label_name").setText(vq::common::omitString(vq::format(getStrByID(1903), player.getName()), longest));
}

void UI_mainBuilding::addSummary(const Node& pattern, int kind)
{
    const Ref<Node> row = pattern.clone();
    const int resource = citySummary::resourceOf(kind);
    const bool army = kind == citySummary::ARMY;
    row->get<Label>("Label_title").setText(getStrByID(army ? 1907 : 72001 + resource));
    row->get<Image>("ImageView_icon").setImage(config.dirUI.common + citySummary::iconOf(kind));
    const std::vector<std::string> lines = army ? armyLines() : resourceLines(resource);
    // Line labels count from 1, so the template needs Label_line1 to Label_line5 for the army's
    // five lines.
    for (std::size_t i = 0; i < lines.size(); ++i) row->get<Label>("Label_line" + std::to_string(i + 1)).setText(lines[i]);
    onTap(row->get("ImageView_bg"), [this, kind] { addUI(make<UI_mainBuildLevel2>(kind)); });
    list("ListView_info").append(row);
}
