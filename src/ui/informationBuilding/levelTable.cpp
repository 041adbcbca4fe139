/*
 * Shows a table with one row per level of a building and marks the row of the present level. The
 * wording for each kind comes from a static map, while the numbers come from gainsOf(), except for
 * the watchtower, which has a table of its own. The constructor adds the sections from top to
 * bottom, so the order of its calls is the order on the page. Barracks and prisons get further
 * sections around the common one.
 */
#include "ui/informationBuilding/levelTable.h"

#include "game.h"
#include "scene/city/showtype.h"
#include "ui/barrack/barrackInfo.h"
#include "ui/common/tableRows.h"
#include "ui/frame/popFrame.h"
#include "ui/informationBuilding/buildingGains.h"
#include "vq/lang.h"
#include "vq/tables/cityRows.h"
#include "vq/tables/itemRows.h"
#include "vq/text.h"

#include <map>

using namespace engine;
using vq::lang::getStrByID;

namespace {

// Numbers are ids of texts. Where 0 is allowed, it means that the part is left out or that the
// building's own text is used.
struct Texts {
    int title, subject;                             // "%s by level", and of what; 0: the kind's name
    std::vector<int> headings;                      // over the columns of gainsOf()
    int footer = 0;                                 // what the highest level adds
    int description = 0;                            // in place of the kind's own
    std::vector<std::pair<int, int>> benefits;      // levels, and what they add
};

// An entry here is what makes knows() true and a table possible. The headings must match the
// columns of gainsOf() in number and order: a market has two of each. The watchtower has one
// heading for the single value in its rows.
const std::map<int, Texts> tables{
    {showtype::mainBuilding, {6101, 6801, {6802, 6803, 6804}}},
    {showtype::resourceField, {6101, 0, {6601, 6602}}},
    {showtype::storehouse, {6101, 6301, {6305, 6303, 6304, 6302}, 6306}},
    {showtype::academy, {6101, 1161, {6102}}},
    {showtype::altar, {1605, 0, {1601, 1602, 1603, 1604}}},
    {showtype::barracks, {1035, 0, {1038}, 0, 1031, {{5, 5160}, {10, 5161}, {15, 5162}, {20, 5163}, {21, 5164}}}},
    {showtype::embassy, {7201, 6501, {7202}, 7203}},
    {showtype::smithy, {6101, 6501, {6502}, 6503}},
    {showtype::hallOfWar, {7101, 1161, {7102}}},
    {showtype::hospital, {6101, 7501, {7502}, 7503}},
    {showtype::market, {7301, 6401, {7302, 7303}, 7304}},
    {showtype::prison, {6101, 6201, {6202, 6206}}},
    {showtype::villa, {7401, 6501, {7402, 7403, 7404}, 7405}},
    {showtype::wall, {1104, 0, {1105}, 0, 1106, {{21, 5159}}}},
    {showtype::watchtower, {6101, 6701, {6702}}},
    {showtype::courtyard, {6101, 6401, {6402, 6403}, 6404}},
};

constexpr int highestLevel = 21;
constexpr double levelShare = 0.25;                 // of the room for the values

// Of a resource that the building brings: before its output and its capacity.
std::string resourceIcon(const Building& building)
{
    // Ids in this table are one higher than the resource types used elsewhere: silver has type 1
    // and id 2, and a field of type 3 looks up id 4.
    constexpr int silver = 2;
    const ResRow* field = game.data.resLevel(building.build.sid, building.build.lv);
    const bool villa = building.bInfo->showtype == showtype::villa;
    const ResInfoRow* resource = villa ? game.data.resInfo.bySid(silver) : field ? game.data.resInfo.bySid(field->type + 1) : nullptr;
    // Without a field or a resource row the heading simply gets an empty icon name.
    return resource ? resource->image : std::string();
}

void addLevels(TableRows& rows, const Building& building)
{
    const int level = building.build.lv;
    if (building.bInfo->showtype == showtype::watchtower) {
        // A row for level 3 is marked while the building has level 3 or 4.
        for (const WatchtowerRow& row : game.data.watchtower)       // each covers two levels
            rows.row({row.level, row.func}, level == row.level || level == row.level + 1);
        return;
    }
    const BuildingGains gains = gainsOf(*building.bInfo);
    for (const BuildingGains::Level& each : gains.levels) {
        // The level itself is the first cell, so value i ends up in cell i + 1, below its heading.
        TableRows::Cells cells{each.level};
        for (std::size_t i = 0; i < each.values.size(); ++i)
            cells.push_back(BuildingGains::text(each.values[i], gains.columns[i].form));
        rows.row(cells, each.level == level);
    }
}

void addBenefits(TableRows& rows, const Texts& texts)
{
    rows.title(getStrByID(1037));
    // One share, as there is a single column of values beside the level.
    rows.setColumns({{levelShare}});
    rows.heading({getStrByID(1039), getStrByID(5158)});
    for (const auto& [level, text] : texts.benefits) rows.row({level, getStrByID(text)});
}

// The better the heroes who are held, the more they bring.
void addCaptiveBonus(TableRows& rows)
{
    rows.title(getStrByID(6203));
    rows.heading({getStrByID(6204), getStrByID(6205)});
    for (const auto& [levels, bonus] : {std::pair("1~19", "1%"), {"20~24", "2%"}, {"25~29", "4%"}, {"30~34", "7%"}, {"35~39", "11%"},
                                        {"40~44", "16%"}, {"45~49", "22%"}, {"50", "30%"}})
        rows.row({levels, bonus});
}

}  // namespace

bool UI_levelTable::knows(int showtype)
{
    // Ask this before opening the page: its constructor reads the same map with at(), which throws
    // for an unknown kind.
    return tables.contains(showtype);
}

UI_levelTable::UI_levelTable(const Building& building)
{
    const BuildingRow& kind = *building.bInfo;
    addChildUI(make<UI_popFrame2>(kind.name));
    openPlain("levelTable.json");
    const Texts& texts = tables.at(kind.showtype);
    label("Label_moreInfo").setText(texts.description ? getStrByID(texts.description) : kind.moreDesc);
    TableRows rows(list("ListView_info"));
    const bool barracks = kind.showtype == showtype::barracks;
    if (barracks) addArmySections(rows);
    rows.title(vq::format(getStrByID(texts.title), texts.subject ? getStrByID(texts.subject) : kind.name));
    // The share grows with the number of value columns: three headings give 0.25 * 3 = 0.75.
    rows.setColumns({{levelShare * static_cast<double>(texts.headings.size())}});
    TableRows::Cells headings{getStrByID(1039)};
    const bool brings = kind.showtype == showtype::resourceField || kind.showtype == showtype::villa;
    constexpr std::size_t withIcon = 2;             // output and capacity
    // `headings` already holds the level's heading, so its size is 1 before the first value and 2
    // before the second. Both get the icon; a villa's third heading sees size 3 and gets none.
    for (const int heading : texts.headings)
        headings.push_back({getStrByID(heading), brings && headings.size() <= withIcon ? resourceIcon(building) : std::string()});
    rows.heading(headings);
    addLevels(rows, building);
    if (texts.footer != 0) {
        rows.title(getStrByID(6203));
        rows.setColumns({});
        // What the footer promises belongs to level 21, so its row is marked only when the
        // building has reached that level.
        rows.row({getStrByID(texts.footer)}, building.build.lv == highestLevel);
    }
    // Resets the columns, so that the sections below do not take over the shares of the level
    // table.
    rows.setColumns({});
    if (barracks) addTrainingBonus(rows);
    if (kind.showtype == showtype::prison) addCaptiveBonus(rows);
    if (!texts.benefits.empty()) addBenefits(rows, texts);
    if (!barracks) rows.showCurrent();
}
