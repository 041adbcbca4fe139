/*
 * Lists the alliance's rallies in two tabs, one for attacks and one for defense. A change of tab
 * clears the rows, releases the other kind of data and prepares its own, whose callback builds the
 * rows from rallies(). Row i belongs to element i of that vector, and the countdowns renewed at
 * each heartbeat rely on this. Badges and the hint for an empty tab come from separate counters.
 */
#include "ui/hallOfWar/hallOfWar.h"

#include "game.h"
#include "obj/alliance/unionDataUse.h"
#include "player.h"
#include "ui/common/countdown.h"
#include "ui/hallOfWar/rallyDefenseDetail.h"
#include "ui/hallOfWar/rallyWarDetail.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

UI_hallOfWar::UI_hallOfWar(const std::string& title, int tab)
    : tabs("ImageView_tab", 2, tab), use(untilRemoved(std::make_shared<UnionDataUse>()))
{
    openPage("hallOfWar.json", title);
    // Taken before tabPage() runs, because refreshPage() clones it for each row.
    pattern = list("ListView_info").takeTemplate("Panel_rally");
    tabs.wire(*root, [this] { tabPage(); });
    if (player.getAlliance()->getUnionID() == 0) {
        constexpr int forMembers = 121600;
        widget("Panel_hint").setVisible(true);
        label("Label_hint").setText(getStrByID(forMembers));
    }
    tabPage();
}

const std::vector<RallyWar>& UI_hallOfWar::rallies() const
{
    const Alliance& alliance = *player.getAlliance();
    return attacks() ? alliance.getRallyWarInfo() : alliance.getRallyDefenseInfo();
}

void UI_hallOfWar::tabPage()
{
    list("ListView_info").clear();                  // the other tab's rallies
    // Releasing comes before preparing, so this page holds one kind of rally data at a time. The
    // counters are prepared for both tabs alike, since both badges stay on show.
    use.release(attacks() ? dirtyType::DEFENSE : dirtyType::ATTACK);
    use.prepare(attacks() ? dirtyType::ATTACK : dirtyType::DEFENSE, [this] { refreshPage(); }, [this] { return showLoading(); });
    use.prepare(dirtyType::VARIABLENUM, [this] { changeNumber(); });
}

void UI_hallOfWar::refreshPage()
{
    ListView& rows = list("ListView_info");
    rows.clear();
    for (const RallyWar& rally : rallies()) {
        // A target without a name is shown by its city.
        const std::string& target = rally.targetInfo.name.empty() ? rally.targetCity : rally.targetInfo.name;
        const std::pair<int, std::string> attacker{5404, rally.ownerInfo.name}, defender{5405, target},
            attackersAlliance{5552, rally.ownerInfo.union_}, targetsAlliance{5551, rally.targetInfo.union_};
        const Ref<Node> row = pattern->clone();
        int line = 0;
        // The three lines depend on the tab. Attacks show attacker, target's alliance and defender
        // (5404, 5551, 5405); defenses show attacker's alliance, attacker and defender (5552,
        // 5404, 5405).
        for (const auto& [caption, value] : {attacks() ? attacker : attackersAlliance, attacks() ? targetsAlliance : attacker, defender}) {
            const std::string number = std::to_string(++line);
            row->get<Label>("Label_caption" + number).setText(getStrByID(caption));
            row->get<Label>("Label_value" + number).setText(value);
        }
        row->get<Label>("Label_soldier").setText(vq::format("%d/%d", rally.curSoldier, rally.totalSoldier));
        // The IDs are copied, as the vector may have changed by the time of the tap. An attack is
        // looked up by its rally ID, a defense by fellowID.
        onTap(row->get("ImageView_bg"), [this, attack = attacks(), id = rally.id, defender = rally.fellowID] {
            if (attack) addUI(make<UI_rallyWarDetail>(id));
            else addUI(make<UI_rallyDefenseDetail>(defender));
        });
        rows.append(row);
    }
    updateInfo();
    changeNumber();
}

void UI_hallOfWar::changeNumber()
{
    const HomePageInfo& counters = player.getAlliance()->getUnionHomePageInfo();
    showBadge(1, counters.war);
    showBadge(2, counters.defense);
    // The hint follows the server's counter, not the number of rows drawn.
    widget("Panel_hint").setVisible((attacks() ? counters.war : counters.defense) == 0);
    label("Label_hint").setText(getStrByID(attacks() ? 5376 : 5377));
}

void UI_hallOfWar::showBadge(int tab, std::int64_t count)
{
    Node& badge = widget("ImageView_badge" + std::to_string(tab));
    badge.setVisible(count > 0);
    badge.get<Label>("Label_count").setText(count);
}

void UI_hallOfWar::heartbeat(double dt)
{
    UI::heartbeat(dt);
    updateInfo();
}

// lastTime is a point in server time: 1600 at time 1000 leaves 600. The vector can change before
// the rows are rebuilt, so the loop stops at the shorter of the two; 3 rows and 2 rallies update
// rows 0 and 1.
void UI_hallOfWar::updateInfo()
{
    const auto& rows = list("ListView_info").items();
    const std::vector<RallyWar>& shown = rallies();
    for (std::size_t i = 0; i < std::min(rows.size(), shown.size()); ++i)
        showTimeLeft(*rows[i], shown[i].lastTime - player.getServerTime(), shown[i].totalTime);
}
