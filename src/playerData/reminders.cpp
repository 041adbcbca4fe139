/*
 * Decides for each reminder what it says, how urgent it is and where its button leads. The table
 * at the end ties every reminder to a function that reads the player's managers when called and
 * returns a fresh state. Most of these functions test in a fixed order: first what is lacking
 * altogether, such as a building or an alliance, then a running countdown, then whether there is
 * anything to do. An earlier answer hides the later ones, so the order of the tests matters.
 */
#include "playerData/reminders.h"

#include "dataMgr/battle/fortressMgr.h"
#include "dataMgr/buildingMgr.h"
#include "dataMgr/mansionMgr/mansionMgr.h"
#include "dataMgr/marchMgr.h"
#include "dataMgr/questManager.h"
#include "dataMgr/soldierManager.h"
#include "dataMgr/takeInHeroMgr.h"
#include "dataMgr/trapManager.h"
#include "dataMgr/vipStatus.h"
#include "game.h"
#include "obj/alliance/alliance.h"
#include "obj/buildingKind.h"
#include "obj/cdBox.h"
#include "player.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/text.h"

using vq::datetime::strTime;
using vq::lang::getStrByID;
using State = ReminderState;

namespace {

constexpr int build = 8157;                         // a caption

// What `goal` holds depends on `way`: a kind of building for BUILDING and FREE_PLOT, a set for
// TASKS. It stays 0 where the way needs no target.
State now(std::string text, int button, State::Way way, std::int64_t goal = 0)
{
    return {State::NOW, std::move(text), "", button, way, goal};
}

State now(int text, int button, State::Way way, std::int64_t goal = 0)
{
    return now(getStrByID(text), button, way, goal);
}

State nothing(int text)
{
    // Sets the text alone; priority, button and way keep the defaults of ReminderState.
    return {.text = getStrByID(text)};
}

bool runs(int countdown)
{
    return player.cdBox->getCD(countdown) > 0;
}

State running(int countdown)
{
    constexpr int kindNames = 3100, speedUp = 8138;
    // The names of the countdowns lie in a row, so countdown 5 has text 3105, and a new countdown
    // needs its text at the matching number. The countdown is also the goal, which tells the
    // button what to speed up.
    return {State::RUNNING, getStrByID(kindNames + countdown), "", speedUp, State::SPEED_UP, countdown};
}

State runningAndNamed(int countdown)
{
    State state = running(countdown);
    // The same state as running(), with a description of the work added.
    state.more = player.cdBox->getDescInfo(countdown);
    return state;
}

bool stands(std::int64_t kind)
{
    return player.buildingMgr->getBuildingNumBySid(kind) > 0;
}

State famousHeroes()
{
    if (player.takeInHeroMgr->getHeroNum() <= 0) return nothing(8197);
    return now(8196, 8195, State::BUILDING, buildingKind::prison);
}

State kingBattle()
{
    constexpr int noBattle = 124300;
    if (player.fortressMgr->getStatus() == globalData::OPEN_STATUS::OPEN) {
        State battle = now(8190, 8192, State::FORTRESS);
        // An open battle keeps its text and button but loses its urgency when the castle is too
        // low or the activity counts as clicked.
        if (!kingBattleConcerns() || player.mansionMgr->primeMinisterMgr.getKingActivityIsClick()) battle.priority = State::NOTHING;
        return battle;
    }
    // While it is not open, the text counts down the time; with none left there is no battle to
    // announce.
    const std::int64_t left = player.fortressMgr->getTime();
    if (left <= 0) return nothing(noBattle);
    return {.text = getStrByID(8191) + strTime(left)};
}

State allianceHelp()
{
    // A union id of 0 means no alliance. This comes first, so the number of requests is read just
    // for members.
    if (player.getAlliance()->getUnionID() == 0) return now(8148, 8149, State::JOIN_ALLIANCE);
    const std::int64_t asking = player.getAlliance()->getUnionHomePageInfo().help;
    if (asking <= 0) return nothing(8133);
    return now(vq::format(getStrByID(8132), asking), 8134, State::HELP_ALLIES);
}

State hospital()
{
    // The building is asked for before the countdown and the wounded, so without a hospital the
    // button leads to a free plot.
    if (!stands(buildingKind::hospital)) return now(8160, build, State::FREE_PLOT, buildingKind::hospital);
    if (runs(CDTYPE::REMEDY)) return running(CDTYPE::REMEDY);
    if (player.soldierManager->getHurtArmy().getSoldierTotalNumber() <= 0) return nothing(8161);
    return now(8158, 8159, State::BUILDING, buildingKind::hospital);
}

// Shared by the three sets; `tasksLeft` is the text for tasks that are still open. A running task
// comes before an uncollected reward, and that before open tasks. When none of these is left, the
// state is RENEWABLE and shows the time to the reset.
State dailyTasks(int set, int tasksLeft)
{
    constexpr int rewardWaits = 8143, collect = 1426, open = 8145, noneLeft = 8144, refresh = 8146;
    const int countdown = QuestManager::countdownOf(set);
    if (runs(countdown)) return runningAndNamed(countdown);
    if (player.questManager->rewardNotCollected(set)) return now(rewardWaits, collect, State::TASKS, set);
    if (!player.questManager->getDailyTasks(set).empty()) return now(tasksLeft, open, State::TASKS, set);
    return {State::RENEWABLE, getStrByID(noneLeft) + strTime(player.questManager->timeToReset(set)), "", refresh, State::NEW_TASKS, set};
}

State lordTasks()
{
    return dailyTasks(DailyTask::LORD, 8142);
}

State allianceTasks()
{
    // Without an alliance its tasks are not looked at, and the button leads to joining one.
    if (player.getAlliance()->getUnionID() == 0) return now(8148, 8149, State::JOIN_ALLIANCE);
    return dailyTasks(DailyTask::ALLIANCE, 8147);
}

State vipTasks()
{
    // While VIP is inactive the activation is offered, even if a countdown of this set should be
    // running.
    if (!player.vipStatus->isActive()) return now(8151, 8152, State::ACTIVATE_VIP);
    return dailyTasks(DailyTask::VIP, 8150);
}

State energy()
{
    if (player.getEnerge() <= 0) return nothing(8186);
    return now(vq::format(getStrByID(8187), player.getEnerge()), 8188, State::CAMPAIGN);
}

State research()
{
    // An academy that stands idle counts as something to do; whether a research can be paid is not
    // asked.
    if (!stands(buildingKind::academy)) return now(8165, build, State::FREE_PLOT, buildingKind::academy);
    if (runs(CDTYPE::RESEARCH)) return running(CDTYPE::RESEARCH);
    return now(8140, 8141, State::BUILDING, buildingKind::academy);
}

State march()
{
    constexpr int noSoldiers = 8181, noMoreMarches = 8182, neither = 8183;
    const std::int64_t soldiers = player.soldierManager->getCityArmy().getSoldierTotalNumber();
    // When no march may leave, the soldiers at home decide between two texts: either marches alone
    // are the obstacle, or soldiers are lacking as well.
    if (!player.marchMgr->canMarch()) return nothing(soldiers > 0 ? noMoreMarches : neither);
    if (soldiers <= 0) return nothing(noSoldiers);
    return now(vq::format(getStrByID(8180), soldiers), 8184, State::RESOURCE_TILE);
}

State builder()
{
    // An idle builder leads to the main quest and not to a certain building.
    return runs(CDTYPE::BUILD) ? running(CDTYPE::BUILD) : now(8135, build, State::MAIN_QUEST);
}

State training()
{
    if (!stands(buildingKind::barracks)) return now(8154, build, State::FREE_PLOT, buildingKind::barracks);
    if (runs(CDTYPE::BRANCH)) return runningAndNamed(CDTYPE::BRANCH);
    const MainRow* castle = game.data.main.atLevel(player.buildingMgr->getBuildingMaxLvBySid(buildingKind::mainBuilding));
    // The castle's level sets the limit: soldierMax 200 and troopMax 5 allow 1000 soldiers.
    // Without a row for the level it is 0, so any army counts as full and no training is
    // suggested.
    const std::int64_t most = castle ? castle->soldierMax * castle->troopMax : 0;
    if (player.soldierManager->getTotalArmy().getSoldierTotalNumber() >= most) return nothing(8155);
    return now(8153, 8156, State::BUILDING, buildingKind::barracks);
}

State traps()
{
    if (runs(CDTYPE::TRAP)) return runningAndNamed(CDTYPE::TRAP);
    // Reaching the limit exactly already counts as full.
    if (player.trapManager->getTrapNum() >= player.trapManager->getTrapUpLimit()) return nothing(8164);
    return now(8162, build, State::BUILDING, buildingKind::wall);
}

State boss()
{
    constexpr std::int64_t attack = 20;             // energy that it takes
    const bool ready = player.getEnerge() >= attack && player.soldierManager->getCityArmy().getSoldierTotalNumber() > 0;
    // Carries nothing but a priority, without text or button. Both conditions must hold: energy
    // for one attack and at least one soldier in the city.
    return {.priority = ready ? State::NOW : State::NOTHING};
}

}  // namespace

bool kingBattleConcerns()
{
    constexpr int castleLevel = 8;
    // Level 8 itself is enough; kingBattle above uses this to decide on urgency.
    return player.buildingMgr->getBuildingMaxLvBySid(buildingKind::mainBuilding) >= castleLevel;
}

// The size is part of the type and must change with the number of rows. The last row has text 0
// and no picture, so whoever draws the table has to test for nullptr before using the name.
const std::array<Reminder, 14> reminders{{
    {Reminder::NONE, 8194, "cd_icon_general.png", famousHeroes},
    {Reminder::KINGDOM, 8193, "cd_icon_kingAct.png", kingBattle},
    {Reminder::NONE, 8168, "fight_18.png", allianceHelp},
    {Reminder::ARMY, 8169, "cd_icon_hospital.png", hospital},
    {Reminder::MISSIONS, 8170, "cd_icon_dailytask.png", lordTasks},
    {Reminder::MISSIONS, 8171, "cd_icon_leaguetask.png", allianceTasks},
    {Reminder::MISSIONS, 8172, "cd_icon_viptask.png", vipTasks},
    {Reminder::CAMPAIGN, 8185, "cd_icon_energy.png", energy},
    {Reminder::AFFAIRS, 8175, "cd_icon_research.png", research},
    {Reminder::ARMY, 8184, "cd_icon_march.png", march},
    {Reminder::AFFAIRS, 8189, "cd_icon_build.png", builder},
    {Reminder::ARMY, 8173, "cd_icon_train.png", training},
    {Reminder::AFFAIRS, 8174, "cd_icon_trap.png", traps},
    {Reminder::CAMPAIGN, 0, nullptr, boss},
}};
