/*
 * Keeps one countdown per kind in an array of slots and carries it from start to end. Login fills
 * the slots quietly; later, rows, accepted orders and the server's lists change them through
 * begin() and setCD(), while heartbeat() takes off the seconds that have passed. Ends meet in
 * finish(), which hands the result to the manager concerned and then tells the listeners. A
 * construction that runs out in heartbeat() waits for the server's answer first. The private
 * methods use a kind as an index unchecked, so their callers pass it through slot() or a bounded
 * loop beforehand.
 */
#include "obj/cdBox.h"

#include "config.h"
#include "dataMgr/buildingMgr.h"
#include "dataMgr/equipBag.h"
#include "dataMgr/questManager.h"
#include "dataMgr/researchMgr.h"
#include "dataMgr/soldierManager.h"
#include "dataMgr/trapManager.h"
#include "engine/log.h"
#include "game.h"
#include "obj/alliance/alliance.h"
#include "player.h"
#include "vq/httpCmd.h"
#include "vq/lang.h"
#include "vq/msgCenter.h"
#include "vq/tables/armyRows.h"
#include "vq/tables/cityRows.h"
#include "vq/tables/itemRows.h"
#include "vq/text.h"

#include <fmt/format.h>

#include <algorithm>
#include <vector>

namespace {

// What sets one kind of countdown apart. An entry left empty is neither listed nor sped up, and
// takes no fields from a row.
struct Kind {
    const char* icon = "cd_icon_build.png";
    bool visible = false, speed = false;
    std::size_t rowSize = 0;                    // least length of its row; 0: it has none
};
// The position is the CDTYPE number, so the order is fixed, and a new kind also needs a larger
// CdBox::slots, which has room for just these 19. BUILD asks for 7 values because read() goes up
// to row[6]; REMEDY asks for 6, two times and four soldier types.
constexpr Kind kinds[] = {
    {},
    {"cd_icon_build.png", true, true, 7},       // BUILD
    {},                                         // DONATE
    {"cd_icon_research.png", true, true, 3},    // RESEARCH
    {"cd_icon_remedy.png", true, true, 4},      // BRANCH
    {"cd_icon_trap.png", true, true, 4},        // TRAP
    {"cd_icon_equip.png", true, true, 5},       // EQUIP
    {},                                         // VIP
    {},                                         // PEACE
    {},                                         // FORBIDVIEW
    {},                                         // KILLHERO
    {"cd_icon_dailytask.png", true, true, 2},   // DAILYTASK
    {"cd_icon_leaguetask.png", true, true, 2},  // LEAGUETASK
    {"cd_icon_viptask.png", true, true, 2},     // VIPTASK
    {"cd_icon_remedy.png", true, true, 6},      // REMEDY
    {},                                         // INDUCE
    {"cd_icon_march.png", true, true},          // MARCH
    {"cd_icon_cross.png", true, false},         // CROSS_KINGDOM
    {"cd_icon_killhero.png", true, false, 4},   // KILLHERO_BUFF
};
constexpr int kindCount = static_cast<int>(std::size(kinds));

// An unknown kind gets the empty entry 0, so callers need no check of their own.
const Kind& kindOf(int kind)
{
    return kinds[kind > 0 && kind < kindCount ? kind : 0];
}

struct Triple {
    int kind;
    std::int64_t cd, total;
};
std::vector<Triple> triples(const Record& list)     // kind, seconds left, total seconds, kind, ...
{
    std::vector<Triple> result;
    // Adding to i, rather than subtracting from the unsigned size, keeps an empty list from
    // wrapping round. An incomplete group at the end is dropped: 7 values give two triples.
    for (std::size_t i = 0; i + 2 < list.size(); i += 3) {
        result.push_back({static_cast<int>(vq::num(list, i)), vq::num(list, i + 1), vq::num(list, i + 2)});
    }
    return result;
}

int dailySet(int kind)
{
    // DAILYTASK is 11, so the kinds 11, 12 and 13 become the sets 1, 2 and 3.
    return kind - CDTYPE::DAILYTASK + 1;
}

}  // namespace

void CdBox::init()
{
    slots = {};
    // A question still open from the last login must not hold back a new one.
    confirmation.reset();
}

void CdBox::initCD(const Record& reply)
{
    // This list has only the times. The rows that follow replace whole slots, so they have to come
    // after it.
    for (const auto& [kind, cd, total] : triples(vq::at(reply, "cd"))) {
        CdInfo* info = slot(kind, "login");
        if (!info) continue;
        info->cd = cd;
        info->total_cd = total;
    }
    constexpr std::pair<int, const char*> rows[] = {
        {CDTYPE::BUILD, "build_cd"}, {CDTYPE::RESEARCH, "ability_cd"}, {CDTYPE::EQUIP, "equipcd"},
        {CDTYPE::BRANCH, "branch_cd"}, {CDTYPE::TRAP, "trap_cd"}, {CDTYPE::REMEDY, "branchHN"}};
    for (const auto& [kind, field] : rows) initCDInfo(kind, vq::at(reply, field), true);
    fillBuff(reply, true);
    // Comes last because begin() clears helped whenever a row fills a slot.
    initCDHelpInfo(vq::at(reply, "cdh"));
}

void CdBox::fillBuff(const Record& record, bool quiet)
{
    initCDInfo(CDTYPE::KILLHERO_BUFF, vq::at(vq::at(vq::at(record, "buff"), 1), 2), quiet);
}

void CdBox::initCDInfo(int kind, const Record& row, bool quiet)
{
    CdInfo* info = slot(kind, "row");
    if (!info || !row.is_array() || row.empty()) return;
    // A short row is dropped whole and the slot keeps its old countdown: a BUILD row of 6 values
    // changes nothing.
    if (row.size() < kindOf(kind).rowSize) {
        engine::logLine(fmt::format("countdown {}: a row of {} values is too short", kind, row.size()));
        return;
    }
    // A kind without a row layout, such as MARCH, begins again with what its slot already holds.
    begin(kind, kindOf(kind).rowSize > 0 ? read(kind, row) : *info, quiet);
}

void CdBox::start(int kind, std::int64_t seconds, CdInfo about)
{
    about.cd = about.total_cd = seconds;
    // The order supplies the fields itself, so finish() may act on them as on a row of the server.
    about.filled = true;
    if (slot(kind, "start")) begin(kind, std::move(about), false);
}

void CdBox::build(CdInfo::Construction work, const BuildingRecord& plot, std::int64_t seconds)
{
    start(CDTYPE::BUILD, seconds, {.type = work, .sid = plot.sid, .level = plot.lv, .btype = plot.bType, .bsid = plot.bsid});
}

void CdBox::begin(int kind, CdInfo about, bool quiet)
{
    CdInfo& info = slots[kind];
    info = std::move(about);
    info.helped = info.ended = false;
    // Stands before the quiet return because the flag has to be right after login as well.
    if (kind == CDTYPE::BUILD && info.cd > 0) player.buildingMgr->setBuildingFlag(false);
    // A login row with 0 seconds left therefore sends no message and runs no finishing step.
    if (quiet) return;
    if (info.cd == 0 && kind != CDTYPE::KILLHERO_BUFF) return finish(kind);     // accepted, and done at once
    vq::sendMsg<MSG::CD_STARTED>({kind, &info});
}

CdInfo CdBox::read(int kind, const Record& row)
{
    CdInfo info{.cd = vq::num(row, 0), .total_cd = vq::num(row, kind == CDTYPE::KILLHERO_BUFF ? 3 : 1), .filled = true};
    switch (kind) {
    case CDTYPE::BUILD:
        info.type = static_cast<int>(vq::num(row, 2));
        info.sid = vq::num(row, 3);
        info.level = static_cast<int>(vq::num(row, 4));
        info.btype = static_cast<int>(vq::num(row, 5));
        info.bsid = vq::num(row, 6);
        break;
    case CDTYPE::RESEARCH:
        info.sid = vq::num(row, 2);
        break;
    case CDTYPE::BRANCH:
        info.type = static_cast<int>(vq::num(row, 2));
        info.number = vq::num(row, 3);
        break;
    case CDTYPE::TRAP:
        info.sid = vq::num(row, 2);
        info.number = vq::num(row, 3);
        break;
    case CDTYPE::EQUIP:
        info.equip = vq::num(row, 2);
        info.id = vq::num(row, 3);
        info.level = static_cast<int>(vq::num(row, 4));
        info.materials = vq::at(row, 5);
        break;
    case CDTYPE::REMEDY:
        for (std::size_t i = 0; i < info.soldier.size(); ++i) info.soldier[i] = vq::num(row, 2 + i);
        break;
    default:
        break;
    }
    return info;
}

void CdBox::initCDHelpInfo(const Record& list)
{
    for (const std::int64_t kind : vq::numbers(list)) help(static_cast<int>(kind));
}

void CdBox::synData(const Record& heart)
{
    if (vq::has(heart, "cd")) {
        const auto running = triples(vq::at(heart, "cd"));      // every one there is
        // What runs here but is not in the list has ended. The buff is left out of this test
        // because its time comes through fillBuff() instead.
        for (int kind = 1; kind < kindCount; ++kind) {
            if (slots[kind].cd != 0 && kind != CDTYPE::KILLHERO_BUFF && !std::ranges::count(running, kind, &Triple::kind)) {
                setCD(kind, 0);
            }
        }
        for (const auto& [kind, cd, total] : running) setCD(kind, cd, total);
    }
    fillBuff(heart, false);
}

void CdBox::heartbeat(std::int64_t dt)
{
    for (int kind = 1; kind < kindCount; ++kind) {
        CdInfo& info = slots[kind];
        if (info.cd == 0) continue;
        // With 10 seconds left, a dt of 3 leaves 7 and a dt of 10 or more ends the countdown. A
        // clock that was set back gives a negative dt, which makes it longer.
        if (info.cd > dt) info.cd -= dt;
        else if (kind == CDTYPE::BUILD) confirmBuilding();
        else finish(kind);
    }
}

const CdInfo& CdBox::getCDInfo(int kind) const
{
    return slots[kind > 0 && kind < kindCount ? kind : 0];
}

void CdBox::setCD(int kind, std::int64_t seconds)
{
    setCD(kind, seconds, getCDInfo(kind).total_cd);
}

void CdBox::setCD(int kind, std::int64_t seconds, std::int64_t total)
{
    CdInfo* info = slot(kind, "setCD");
    if (!info) return;
    info->total_cd = total;
    info->ended = false;
    // The total is stored before this, and finish() keeps it when it clears the slot. A
    // construction ended this way is not asked about again.
    if (info->cd != 0 && seconds == 0) return finish(kind);
    // Only the step from idle to running is a start. Any other value, even 0 for an idle slot,
    // goes out as a change.
    const bool started = info->cd == 0 && seconds != 0;
    info->cd = seconds;
    if (started) vq::sendMsg<MSG::CD_STARTED>({kind, info});
    else vq::sendMsg<MSG::CD_CHANGED>({kind, info});
}

// A late list of the server may start the countdown once more, without a row. What it brought must not come twice, so
// the row's fields go when everybody has heard of the end.
void CdBox::finish(int kind)
{
    CdInfo& info = slots[kind];
    // Set before any call, so that whoever hears of the end finds the countdown idle and can start
    // the next one.
    info.cd = 0;
    const bool daily = kind >= CDTYPE::DAILYTASK && kind <= CDTYPE::VIPTASK;
    // Taking filled away before the step makes a second end without a new row do nothing more. The
    // daily kinds need no row, since their step uses only the kind.
    if (std::exchange(info.filled, false) || daily) finishStep(kind, info);
    vq::sendMsg<MSG::CD_FINISHED>({kind, &info});
    // A listener may have started the next countdown during the message. The slot is its own then
    // and must not be wiped.
    if (!info.filled && info.cd == 0) info = {.total_cd = info.total_cd, .helped = info.helped};
    // For the same reason the flag goes up only if no new construction is running by now.
    if (kind == CDTYPE::BUILD && info.cd == 0) player.buildingMgr->setBuildingFlag(true);
}

void CdBox::finishStep(int kind, const CdInfo& ended)
{
    switch (kind) {
    case CDTYPE::BUILD:                             // the list of an area without any building tells nothing
        if (ended.type == CdInfo::DEMOLITION) player.buildingMgr->demolish(ended.btype, ended.bsid);
        return;
    case CDTYPE::RESEARCH: return player.researchMgr->timeIsUp(ended.sid);
    case CDTYPE::BRANCH: return player.soldierManager->soldierTrainFinish(ended);
    case CDTYPE::TRAP: return player.trapManager->trapTrainFinish(ended);
    case CDTYPE::EQUIP: return player.equipBag->addEquip({ended.equip, ended.id, ended.level, {0, 0, 0}});
    case CDTYPE::REMEDY: return player.soldierManager->timedHealFinish(ended.soldier);
    case CDTYPE::DAILYTASK:
    case CDTYPE::LEAGUETASK:
    case CDTYPE::VIPTASK: return player.questManager->dailyTaskFinish(dailySet(kind));
    default: return;
    }
}

// Only the server knows when a construction is over. One question at a time: the request holds the token, and a request
// that is dropped takes it along.
void CdBox::confirmBuilding()
{
    slots[CDTYPE::BUILD].ended = true;
    slots[CDTYPE::BUILD].cd = 1;                // however long the pause was: what is refused is asked again a second later
    if (!confirmation.expired()) return;
    const auto token = std::make_shared<int>();
    confirmation = token;
    vq::sendOperation(1, 8, Record::object(), [this, token](const Record& reply) {
        // The handler still holds the token while it runs, so without this reset a question asked
        // from within finish() would be taken for a second one and dropped.
        confirmation.reset();
        CdInfo& info = slots[CDTYPE::BUILD];
        // A missing result counts as a refusal. The slot then keeps its 1 second and heartbeat()
        // asks again. An idle slot means the construction has ended in another way meanwhile.
        if (vq::num(reply, "result", -1) != 0 || !vq::has(reply, "cd") || info.cd == 0) return;
        info.ended = false;
        // The answer replaces the 1 second of waiting: 30 lets the countdown go on for 30 seconds,
        // 0 ends it now.
        info.cd = vq::num(reply, "cd");
        if (info.cd == 0) finish(CDTYPE::BUILD);
    });
}

bool CdBox::canVisible(int kind)
{
    return kindOf(kind).visible;
}

bool CdBox::canSpeed(int kind)
{
    return kindOf(kind).speed;
}

bool CdBox::canFreeSpeed(int kind)
{
    return kind == CDTYPE::BUILD || kind == CDTYPE::RESEARCH;
}

bool CdBox::canHelp(int kind) const
{
    return canFreeSpeed(kind) && player.getAlliance()->getUnionID() != 0 && !getCDInfo(kind).helped;
}

void CdBox::help(int kind)
{
    if (CdInfo* info = slot(kind, "help")) info->helped = true;
}

std::string CdBox::getIconFile(int kind)
{
    return config.dirUI.common + kindOf(kind).icon;
}

std::string CdBox::getDescInfo(int kind) const
{
    const CdInfo& info = getCDInfo(kind);
    // Serves army and trap rows alike; without a row the line is empty.
    auto counted = [&](const auto* row) { return row ? vq::format("%s × %d", row->name, info.number) : std::string(); };
    switch (kind) {
    case CDTYPE::BUILD: {
        const BuildingRow* building = game.data.building.bySid(info.sid);
        if (!building) return {};
        // DEMOLITION and an unset type both take the last text.
        const int work = info.type == CdInfo::BUILDING ? 2023 : info.type == CdInfo::UPGRADE ? 2021 : 2402;
        return vq::format("%s %s lv%d", vq::lang::getStrByID(work), building->name, info.level);
    }
    case CDTYPE::RESEARCH: {
        const ResearchRow* research = game.data.research.bySid(info.sid);
        return research ? vq::format("%s lv%d", research->name, research->level) : std::string();
    }
    case CDTYPE::BRANCH: return counted(player.soldierManager->getArmyInfoByType(info.type));
    case CDTYPE::TRAP: return counted(game.data.trap.bySid(info.sid));
    case CDTYPE::EQUIP: {
        const EquipRow* equip = game.data.equip.bySid(info.equip);
        return equip ? equip->name : std::string();
    }
    case CDTYPE::DAILYTASK:
    case CDTYPE::LEAGUETASK:
    case CDTYPE::VIPTASK: {
        const DailyTask* task = player.questManager->getDoingDailyInfo(dailySet(kind));
        return task ? taskQualityName(task->quality) : std::string();
    }
    default: return {};
    }
}

CdInfo* CdBox::slot(int kind, const char* where)
{
    // Refusing 0 as well keeps slots[0] idle, which getCDInfo() hands out for unknown kinds.
    if (kind > 0 && kind < kindCount) return &slots[kind];
    engine::logLine(fmt::format("countdown of the unknown kind {} ({})", kind, where));
    return nullptr;
}
