#include "ui/informationBuilding/levelTable.h"

#include "game.h"
#include "scene/city/showtype.h"
#include "ui/common/tableRows.h"
#include "ui/frame/popFrame.h"
#include "ui/informationBuilding/buildingGains.h"
#include "vq/lang.h"
#include "vq/text.h"

#include <map>

using namespace engine;
using vq::lang::getStrByID;

namespace {

struct Texts {
    int title, subject;                             // "%s by level", and of what; 0: the kind's name
    std::vector<int> headings;                      // over the columns of gainsOf()
    int footer = 0;                                 // what the highest level adds
};

const std::map<int, Texts> tables{
    {showtype::mainBuilding, {6101, 6801, {6802, 6803, 6804}}},
    {showtype::resourceField, {6101, 0, {6601, 6602}}},
    {showtype::storehouse, {6101, 6301, {6305, 6303, 6304, 6302}, 6306}},
    {showtype::embassy, {7201, 6501, {7202}, 7203}},
    {showtype::smithy, {6101, 6501, {6502}, 6503}},
    {showtype::hallOfWar, {7101, 1161, {7102}}},
    {showtype::villa, {7401, 6501, {7402, 7403, 7404}, 7405}},
    {showtype::watchtower, {6101, 6701, {6702}}},
    {showtype::courtyard, {6101, 6401, {6402, 6403}, 6404}},
};

constexpr int highestLevel = 21;
constexpr double levelShare = 0.25;                 // of the room for the values

// Of a resource that the building brings: before its output and its capacity.
std::string resourceIcon(const Building& building)
{
    constexpr int silver = 2;
    const ResRow* field = game.data.resLevel(building.build.sid, building.build.lv);
    const bool villa = building.bInfo->showtype == showtype::villa;
    const ResInfoRow* resource = villa ? game.data.resInfo.bySid(silver) : field ? game.data.resInfo.bySid(field->type + 1) : nullptr;
    return resource ? resource->image : std::string();
}

void addLevels(TableRows& rows, const Building& building)
{
    const int level = building.build.lv;
    if (building.bInfo->showtype == showtype::watchtower) {
        for (const WatchtowerRow& row : game.data.watchtower)       // each covers two levels
            rows.row({row.level, row.func}, level == row.level || level == row.level + 1);
        return;
    }
    const BuildingGains gains = gainsOf(*building.bInfo);
    for (const BuildingGains::Level& each : gains.levels) {
        TableRows::Cells cells{each.level};
        for (std::size_t i = 0; i < each.values.size(); ++i)
            cells.push_back(BuildingGains::text(each.values[i], gains.columns[i].form));
        rows.row(cells, each.level == level);
    }
}

}  // namespace

bool UI_levelTable::knows(int showtype)
{
    return tables.contains(showtype);
}

UI_levelTable::UI_levelTable(const Building& building)
{
    const BuildingRow& kind = *building.bInfo;
    addChildUI(make<UI_popFrame2>(kind.name));
    openPlain("levelTable.json");
    label("Label_moreInfo").setText(kind.moreDesc);

    const Texts& texts = tables.at(kind.showtype);
    TableRows rows(list("ListView_info"));
    rows.title(vq::format(getStrByID(texts.title), texts.subject ? getStrByID(texts.subject) : kind.name));
    rows.setColumns({{levelShare * static_cast<double>(texts.headings.size())}});
    TableRows::Cells headings{getStrByID(1039)};
    const bool brings = kind.showtype == showtype::resourceField || kind.showtype == showtype::villa;
    constexpr std::size_t withIcon = 2;             // output and capacity
    for (const int heading : texts.headings)
        headings.push_back({getStrByID(heading), brings && headings.size() <= withIcon ? resourceIcon(building) : std::string()});
    rows.heading(headings);
    addLevels(rows, building);
    if (texts.footer != 0) {
        rows.title(getStrByID(6203));
        rows.setColumns({});
        rows.row({getStrByID(texts.footer)}, building.build.lv == highestLevel);
    }
    rows.showCurrent();
}
