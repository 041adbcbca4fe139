/*
 * Shows the academy with its three research trees and draws a tree from the research table. Each
 * research is listed once, through its level 1 row, and its node gets picture, level, lock and
 * extra lines. While a tree is open, heartbeat compares the learned levels with those last drawn
 * and fills it anew on a difference. A tap on a node opens the page of that research.
 */
#include "ui/academy/academy.h"

#include "dataMgr/buildingMgr.h"
#include "dataMgr/researchMgr.h"
#include "game.h"
#include "obj/buildingKind.h"
#include "player.h"
#include "ui/academy/research.h"
#include "ui/informationBuilding/levelTable.h"
#include "vq/lang.h"
#include "vq/tables/armyRows.h"
#include "vq/tables/cityRows.h"

#include <algorithm>
#include <map>

using namespace engine;
using vq::lang::getStrByID;

namespace {

// The type is added: 9101 for COMBAT up to 9103 for ECONOMY.
constexpr int typeNames = 9100;
constexpr std::int64_t levels = 100;                // a sid is id x 100 + level

// The pieces of line that light up with a research besides the one of its name.
std::vector<std::string> furtherLines(std::int64_t id)
{
    static const std::map<std::int64_t, std::vector<std::string>> lines{
        {112, {"111_112", "111_112_0"}}, {114, {"111_114", "111_112_1"}},
        {124, {"121_124", "121_124_0"}}, {126, {"121_126", "121_126_0"}},
        {130, {"127_130", "127_130_0"}}, {132, {"127_132", "127_132_0"}},
        {211, {"211_", "226"}}, {213, {"213_", "225"}},
    };
    const auto found = lines.find(id);
    return found == lines.end() ? std::vector<std::string>() : found->second;
}

// What the next level asks for decides; of the highest one, what the first asked for. A research that began without
// others never needs them, and its own level before this one doesn't count.
bool locked(std::int64_t id, const ResearchRow& first)
{
    const ResearchRow* next = player.researchMgr->getResearchNextLvInfo(id);
    const ResearchRow& judged = next ? *next : first;
    if (player.buildingMgr->getBuildingMaxLvBySid(buildingKind::academy) < judged.buildLv) return true;
    // A first entry of -1 means that no research is needed, just as an empty list does.
    if (first.mustSid.empty() || first.mustSid.front() == -1) return false;
    return std::ranges::any_of(judged.mustSid, [id](std::int64_t must) {
        // For id 112, a need of 11203 gives 11203 / 100 = 112 and is skipped as its own level,
        // while 11102 gives 111 and locks the node until it is learned.
        return must != -1 && must / levels != id && !player.researchMgr->isTechResearch(must);
    });
}

}  // namespace

UI_academy::UI_academy(const Building& building)
{
    openPage("academy.json", building.bInfo ? building.bInfo->name : std::string());
    for (const int type : {UI_researchTree::COMBAT, UI_researchTree::TRAPS, UI_researchTree::ECONOMY}) {
        Node& entry = widget("Panel_tree" + std::to_string(type));
        entry.get<Label>("BitmapLabel_name").setText(getStrByID(typeNames + type));
        onTap(entry.get("Image_bg"), [this, type] { addUI(make<UI_researchTree>(type)); });
    }
    widget<Button>("Button_moreInfo").setCaption(getStrByID(1030));
    // The building is captured by value, since the reference may be gone by the time of the tap.
    onTap("Button_moreInfo", [this, building] { addModalUI(make<UI_levelTable>(building)); });
}

UI_researchTree::UI_researchTree(int type_) : type(type_)
{
    constexpr const char* layouts[] = {"fightTree.json", "trapTree.json", "economicsTree.json"};
    openPage("tree.json", getStrByID(typeNames + type));
    // type must be 1 to 3: it picks the layout at type - 1, so TRAPS (2) gets trapTree.json.
    tree.emplace(list("ListView_tree"), layouts[type - 1]);
    fill();
}

void UI_researchTree::heartbeat(double dt)
{
    UI::heartbeat(dt);
    if (player.researchMgr->getLearned() != shown) fill();
}

void UI_researchTree::fill()
{
    // Remembered on each fill, so that heartbeat doesn't fill again until the levels change.
    shown = player.researchMgr->getLearned();
    for (const ResearchRow& row : game.data.research) {
        if (row.type != type || row.level != 1) continue;
        const std::int64_t id = row.sid / levels;
        Node* node = tree->show({.id = id,
                                .name = row.name,
                                .picture = config.dirUI.research + std::to_string(id) + ".png",
                                .level = player.researchMgr->getResearchLv(id),
                                .highest = player.researchMgr->getResearchMaxLv(id),
                                .locked = locked(id, row),
                                .lines = furtherLines(id)});
        // show can return no node, and then there is nothing to tap.
        if (node) onTap(*node, [this, id] { addUI(make<UI_research>(type, id)); });
    }
}
