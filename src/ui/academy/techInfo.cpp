/*
 * Shows a research in two ways: a table of its levels with the learned one marked, and a small
 * pop-up that leads to that table or to the upgrade page. Both only read the research table and
 * the research manager.
 */
#include "ui/academy/techInfo.h"

#include "dataMgr/researchMgr.h"
#include "game.h"
#include "player.h"
#include "ui/academy/research.h"
#include "ui/common/tableRows.h"
#include "ui/frame/popFrame.h"
#include "vq/lang.h"
#include "vq/tables/armyRows.h"

using namespace engine;
using vq::lang::getStrByID;

UI_techInfo::UI_techInfo(std::int64_t id)
{
    const auto levelRow = [id](int level) {
        // Level 3 of research 112 is looked up as 112 * 100 + 3 = 11203.
        return game.data.research.find([=](const ResearchRow& row) { return row.sid == id * 100 + level; });
    };
    const ResearchRow* first = levelRow(1);
    addChildUI(make<UI_popFrame2>(first ? first->name : std::string()));
    openPlain("technology.json");

    TableRows rows(list("ListView_info"));
    rows.title(getStrByID(5501));
    rows.setColumns({{1}, {3}});
    rows.heading({getStrByID(1039), getStrByID(5409)});
    const int learned = player.researchMgr->getResearchLv(id);
    // Goes up level by level and stops at the first number without a row. With nothing learned the
    // level is 0, so no row is marked.
    for (const ResearchRow* row = first; row; row = levelRow(row->level + 1)) rows.row({row->level, row->desc}, row->level == learned);
    rows.showCurrent();
}

UI_researchInfo::UI_researchInfo(int type, std::int64_t id)
{
    constexpr double slide = 0.2;
    const ResearchRow* current = player.researchMgr->getResearchCurLvInfo(id);
    openPopup("researchInfo.json", current ? current->name : std::string());
    showResearch(*root, id);
    widget<Button>("Button_info").setCaption(getStrByID(9107));
    widget<Button>("Button_upgrade").setCaption(getStrByID(9108));
    // No next row means that the highest level is reached.
    setEnabled("Button_upgrade", player.researchMgr->getResearchNextLvInfo(id) != nullptr);
    onTap("Button_info", [this, id] { addModalUI(make<UI_techInfo>(id)); });
    onTap("Button_upgrade", [this, type, id] {
        addUI(make<UI_research>(type, id));
        close();
    });
    moveIn(1, slide);
}
