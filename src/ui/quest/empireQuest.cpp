/*
 * Fills a page with the main quest and, under a heading for each kind that the quest manager
 * lists, the branch quests. Rows are clones of patterns from questRows.json, added at the end of
 * one list, so the order of the calls is the order on the page. News of refreshed or collected
 * quests clears the list and builds it again, so no row has to be updated in place. A tap on a
 * quest opens its own page.
 */
#include "ui/quest/empireQuest.h"

#include "dataMgr/questManager.h"
#include "game.h"
#include "player.h"
#include "ui/quest/questDetail.h"
#include "ui/quest/questRow.h"
#include "vq/lang.h"
#include "vq/tables/systemRows.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

constexpr int branches = 129560;

struct Kind {
    int type, title;
    const char* icon;
};
// The groups appear in this order, whatever order the manager keeps them in.
constexpr Kind kinds[] = {{2, 1428, "cd_icon_remedy.png"}, {3, 1429, "cd_icon_build.png"}, {4, 1430, "quest_33.png"},
                          {5, 1431, "quest_34.png"},       {6, 1432, "cd_icon_equip.png"}, {7, 1433, "cd_icon_research.png"},
                          {8, 1434, "cd_icon_march.png"}};

}  // namespace

UI_empireQuest::UI_empireQuest() : patterns(loadLayout(config.dirUI.root + "questRows.json"))
{
    openPage("empireMission.json", getStrByID(1400));
    showQuests();
    listen<MSG::MISSION_REFRESH>([this] { showQuests(); });
    listen<MSG::MISSION_COLLECT>([this] { showQuests(); });
}

void UI_empireQuest::showQuests()
{
    const QuestManager& quests = *player.questManager;
    list("ListView_quests").clear();
    // A main quest without a row in the quest table gets neither caption nor row.
    if (const std::int64_t main = quests.getMainQuestInfo(); game.data.quests.bySid(main)) {
        addTitle("Panel_caption", 1407);
        addQuest(main);
    }
    addTitle("Panel_caption", branches);
    for (const Kind& kind : kinds) {
        const auto found = quests.getBranchQuest().find(kind.type);
        if (found == quests.getBranchQuest().end()) continue;
        addTitle("Panel_group", kind.title);
        // The heading just added is the last item, so the icon must be set before the quests
        // follow it.
        list("ListView_quests").items().back()->get<Image>("Image_icon").setImage(config.dirUI.common + kind.icon);
        for (const std::int64_t sid : found->second) addQuest(sid);
    }
}

Node& UI_empireQuest::addRow(std::string_view pattern)
{
    const Ref<Node> row = patterns->get(pattern).clone();
    list("ListView_quests").append(row);
    return *row;
}

void UI_empireQuest::addTitle(std::string_view pattern, int title)
{
    addRow(pattern).get<Label>("Label_title").setText(getStrByID(title));
}

void UI_empireQuest::addQuest(std::int64_t sid)
{
    Node& row = addRow("Panel_quest");
    showQuest(row, *game.data.quests.bySid(sid));
    row.get("Image_done").setVisible(player.questManager->isRewardCollectable(sid));
    onTap(row.get("Image_row"), [this, sid] { addUI(make<UI_questDetail>(sid)); });
}
