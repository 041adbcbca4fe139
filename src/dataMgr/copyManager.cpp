/*
 * Keeps the campaign's groups with their stages, stars and chests, and applies the results of
 * fights to them. prepareData has to load the groups first: handleFightResult turns down a stage
 * that isn't filed. readGroup builds a group from the tables and the server's row, for the first
 * load as well as for groups that a victory opens. Each change is made before the COPY_NOTIFY that
 * tells of it, so listeners can read the new state.
 */
#include "dataMgr/copyManager.h"

#include "engine/log.h"
#include "game.h"
#include "playerData/battleFilm.h"
#include "playerData/reward.h"
#include "vq/hints.h"
#include "vq/msgCenter.h"
#include "vq/tables/armyRows.h"

#include <algorithm>
#include <utility>

// Empty until it is assigned; fights are then still applied, just without this call.
std::function<void(const Record&, const BattleSide&, UI*)> openFightResult;

namespace {

constexpr int campaign = 21;
enum Hint { NEW_STAGE = 1019, NEW_GROUP, RECEIVED };

std::int64_t powerOf(const InstanceRow& stage)
{
    constexpr std::size_t traps = 4;                // the last of the branches
    std::int64_t power = 0;
    for (std::size_t i = 0; i < std::min(stage.branchNums.size(), stage.branchSids.size()); ++i) {
        if (stage.branchNums[i] == 0) continue;
        // Index 4 is looked up among the traps, the other indices in the army table; a sid unknown
        // there adds nothing.
        if (i == traps) {
            if (const TrapRow* trap = game.data.trap.bySid(stage.branchSids[i])) power += stage.branchNums[i] * trap->point;
        } else if (const ArmyRow* army = game.data.army.bySid(stage.branchSids[i])) power += stage.branchNums[i] * army->addPoint;
    }
    return power;
}

// Chests that the group's stars open now; from 1.
std::vector<int> openChests(CopyGroup& group)
{
    std::vector<int> opened;
    for (std::size_t i = 0; i < std::min(group.gift.size(), group.info->giftStar.size()); ++i) {
        // A chest changes state once here: opened and available ones are passed over, so a second
        // call doesn't return the same chest again.
        if (group.gift[i] != CopyGroup::LOCKED || group.star < group.info->giftStar[i]) continue;
        group.gift[i] = CopyGroup::AVAILABLE;
        opened.push_back(static_cast<int>(i) + 1);
    }
    return opened;
}

void tellItem(std::int64_t sid)
{
    if (const Reward item = rewardOf(sid)) vq::showMsg(RECEIVED, item.name, 1);
}

}  // namespace

void CopyManager::init()
{
    groups.clear();
    loaded = false;
}

void CopyManager::prepareData(const vq::ShowLoading& showLoading)
{
    if (loaded) return vq::sendMsg<MSG::COPY_DATA_REQUEST>();
    vq::HttpCmd request = vq::operation(campaign, 1, Record::object(), [this](const Record& reply) {
        // After a refusal loaded stays false, so the next call asks again.
        if (vq::num(reply, "result", -1) == 0) load(vq::at(reply, "jihadM"));
    });
    if (showLoading) request.hideLoading = showLoading();
    vq::httpCmdSequence.send(std::move(request));
}

void CopyManager::load(const Record& list)
{
    CopyGroup* newest = nullptr;
    for (const Record& wire : list)
        if (std::optional<CopyGroup> group = readGroup(wire)) {
            CopyGroup& filed = groups.insert_or_assign(group->info->sid, *std::move(group)).first->second;
            if (!newest || filed.info->sid > newest->info->sid) newest = &filed;
        }
    // readGroup has marked each group as clear, which doesn't hold for the one with the highest
    // sid.
    if (newest) newest->clear = false;
    loaded = true;
    vq::sendMsg<MSG::COPY_DATA_REQUEST>();
}

// [group, bits of the opened chests, [[stage, stars, attacks, remaining power], ...]]
std::optional<CopyGroup> CopyManager::readGroup(const Record& wire)
{
    const std::int64_t sid = vq::num(wire, 0), chests = vq::num(wire, 1);
    CopyGroup group{.info = game.data.instanceGroup.bySid(sid), .open = true, .clear = true};
    if (!group.info) return {};
    // The table's stages of this group are all entered, also those not listed by the server, so
    // openCopy can find them later.
    for (const InstanceRow& row : game.data.instance)
        if (groupOf(row.sid) == sid) group.copies.emplace(row.sid, CopyStage{.info = &row, .power = powerOf(row)});
    for (const Record& listed : vq::at(wire, 2)) {
        const auto found = group.copies.find(vq::num(listed, 0));
        if (found == group.copies.end()) continue;
        CopyStage& stage = found->second;
        stage.open = true;
        stage.star = static_cast<int>(vq::num(listed, 1));
        stage.attackTimes = static_cast<int>(vq::num(listed, 2));
        stage.remainPower = vq::num(listed, 3);
        group.star += stage.star;
    }
    // Bit 0 is the first chest: 5 marks chests 1 and 3. This runs before openChests, which would
    // otherwise offer them again.
    for (std::size_t i = 0; i < group.gift.size(); ++i)
        if (chests >> i & 1) group.gift[i] = CopyGroup::OPENED;
    openChests(group);
    return group;
}

std::optional<CopyGroup> CopyManager::getCopyGroup(std::int64_t sid) const
{
    // The result is a copy; changing it leaves the filed group alone. A group that isn't filed
    // comes with just its table row.
    if (const auto found = groups.find(sid); found != groups.end()) return found->second;
    if (const InstanceGroupRow* row = game.data.instanceGroup.bySid(sid)) return CopyGroup{.info = row};
    return {};
}

const CopyStage* CopyManager::getCopy(std::int64_t sid) const
{
    const auto group = groups.find(groupOf(sid));
    if (group == groups.end()) return nullptr;
    const auto stage = group->second.copies.find(sid);
    return stage == group->second.copies.end() ? nullptr : &stage->second;
}

int CopyManager::getCurGiftIndex(const CopyGroup& group)
{
    // With the first two chests opened the result is 3. When all are opened the search ends past
    // the last, and the cap leads back to the last chest.
    const auto closed = std::ranges::find_if(group.gift, [](CopyGroup::Chest chest) { return chest != CopyGroup::OPENED; });
    return std::min(static_cast<int>(closed - group.gift.begin()) + 1, static_cast<int>(CopyGroup::chests));
}

// Throws for a stage that isn't filed, so a check with getCopy has to come first.
CopyStage& CopyManager::copyAt(std::int64_t sid)
{
    return groups.at(groupOf(sid)).copies.at(sid);
}

std::vector<const CopyStage*> CopyManager::getLastCopyInGroup(std::int64_t sid) const
{
    // Open stages without a star, each put in front of the earlier ones, so the last in the map
    // comes first.
    std::vector<const CopyStage*> stages;
    if (const auto group = groups.find(sid); group != groups.end())
        for (const auto& [id, stage] : group->second.copies)
            if (stage.open && stage.star == 0) stages.insert(stages.begin(), &stage);
    return stages;
}

bool CopyManager::httpReqGetTreasure(std::int64_t group, int chest, const vq::ShowLoading& showLoading)
{
    // Chests count from 1 here and from 0 on the wire.
    return chestRequest.send(vq::operation(campaign, 3, {{"id", group}, {"index", chest - 1}}),
                             [this, group, chest](const Record& reply) {
                                 tellItem(vq::num(reply, "prop"));
                                 chestOpened(group, chest);
                             },
                             showLoading);
}

void CopyManager::chestOpened(std::int64_t sid, int chest)
{
    const auto group = groups.find(sid);
    // The answer may come after init has emptied the groups.
    if (group == groups.end()) return;
    group->second.gift.at(static_cast<std::size_t>(chest - 1)) = CopyGroup::OPENED;
    vq::sendMsg<MSG::COPY_NOTIFY>({.msgType = CopyNews::CHEST_OPENED, .gsid = sid, .index = chest});
}

// --- a fight's result

bool CopyManager::handleFightResult(const Record& answer, const BattleSide& attackerInfo, UI* replay)
{
    const std::int64_t sid = vq::num(answer, "id");
    if (!getCopy(sid)) {
        engine::logLine("a fight for the unknown stage " + std::to_string(sid));
        return false;
    }
    CopyStage& stage = copyAt(sid);
    // A copy, because lostPower and attackTimes are added to it for openFightResult.
    Record reply = answer;
    tellItem(vq::num(reply, "prop"));
    tellItem(vq::num(reply, "items"));
    reply["lostPower"] = 0;
    if (vq::has(reply, "power")) {
        const std::int64_t left = vq::num(reply, "power");
        // Taken before remainPower is overwritten: 500 left before and 320 now make 180 lost.
        reply["lostPower"] = stage.powerLeft() - left;
        stage.remainPower = left;
    }
    // Here 0 stands for a victory.
    if (vq::num(reply, "win") == 0) won(reply, sid);
    else ++stage.attackTimes;
    if (openFightResult) openFightResult(reply, attackerInfo, replay);
    vq::sendMsg<MSG::COPY_NOTIFY>({.msgType = CopyNews::FIGHT_APPLIED, .id = sid});
    return true;
}

void CopyManager::won(Record& reply, std::int64_t sid)
{
    std::vector<std::int64_t> opened;
    for (const Record& wire : vq::at(reply, "jihadM"))
        if (std::optional<CopyGroup> group = readGroup(wire)) {
            // The sid is noted before the group is moved from.
            opened.push_back(group->info->sid);
            openGroup(*std::move(group));
        }
    const std::vector<std::int64_t> stages = vq::numbers(vq::at(reply, "jihad"));
    // The groups are filed first, as a new stage may lie in a new group and openCopy needs to find
    // it.
    for (const std::int64_t next : stages) openCopy(next);
    // After two defeats the counter gives 2 and goes to 0; the victory itself makes it 3.
    reply["attackTimes"] = std::exchange(copyAt(sid).attackTimes, 0) + 1;
    raiseStars(sid, static_cast<int>(vq::num(reply, "jihadS")));
    vq::sendMsg<MSG::COPY_NOTIFY>({.msgType = CopyNews::STAGE_WON, .id = sid});
    for (const std::int64_t next : stages) vq::sendMsg<MSG::COPY_NOTIFY>({.msgType = CopyNews::STAGE_OPENED, .id = next});
    if (vq::has(reply, "jihadM"))
        vq::sendMsg<MSG::COPY_NOTIFY>({.msgType = CopyNews::GROUPS_OPENED, .gsid = groupOf(sid), .openGsids = opened});
}

void CopyManager::openCopy(std::int64_t sid)
{
    if (!getCopy(sid)) return engine::logLine("a fight opened the unknown stage " + std::to_string(sid));
    CopyStage& stage = copyAt(sid);
    stage.open = true;
    vq::showMsg(NEW_STAGE, stage.info->name);
    vq::sendMsg<MSG::COPY_NOTIFY>({.msgType = CopyNews::STAGE_OPENED, .id = sid});
}

void CopyManager::openGroup(CopyGroup group)
{
    group.clear = false;
    if (const auto before = groups.find(group.info->preSid); before != groups.end()) before->second.clear = true;
    // try_emplace leaves a group that is already filed untouched, so its stars and chests survive.
    const auto [filed, isNew] = groups.try_emplace(group.info->sid, std::move(group));
    if (isNew) vq::showMsg(NEW_GROUP, filed->second.info->name);
    else engine::logLine("a fight opened land " + std::to_string(filed->first) + " again");
}

void CopyManager::raiseStars(std::int64_t sid, int star)
{
    CopyGroup& group = groups.at(groupOf(sid));
    CopyStage& stage = copyAt(sid);
    if (star <= stage.star) return;
    // Only the gain counts: going from 1 star to 3 adds 2 to the group, before openChests compares
    // the new sum.
    group.star += star - std::exchange(stage.star, star);
    for (const int chest : openChests(group))
        vq::sendMsg<MSG::COPY_NOTIFY>({.msgType = CopyNews::CHEST_AVAILABLE, .gsid = group.info->sid, .index = chest});
    vq::sendMsg<MSG::COPY_NOTIFY>({.msgType = CopyNews::STARS_ROSE, .id = sid, .star = star});
}
