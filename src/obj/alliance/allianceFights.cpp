/*
 * Finds, changes and expires the team fights held by Alliance. A small fight has no id of its own:
 * the first entry of its members is its creator and serves as the key, so the order of that list
 * matters. Joining can start a fight and reorders the list, and dropEndedFights, called from the
 * heartbeat, removes what is over. Changes to members or removals are announced under the matching
 * kind of data.
 */
#include "game.h"
#include "obj/alliance/alliance.h"
#include "player.h"
#include "vq/msgCenter.h"
#include "vq/tables/armyRows.h"

// Team fights: small ones of a few members, a big one of all.

namespace {

std::int64_t powerOf(const Member* member)
{
    // A member missing from the loaded list counts as 0, so he still joins but adds no power.
    return member ? member->power : 0;
}

}  // namespace

std::pair<const SmallFight*, int> Alliance::getSmallFightByID(std::int64_t creatorId) const
{
    for (std::size_t i = 0; i < smallFight.size(); ++i)
        if (!smallFight[i].members.empty() && smallFight[i].members.front() == creatorId)
            return {&smallFight[i], static_cast<int>(i)};
    return {nullptr, -1};
}

SmallFight* Alliance::findSmallFight(std::int64_t creatorId)
{
    // Reuses the constant search and turns its place into a pointer that may be written through.
    // Inserting, erasing or sorting makes that pointer stale.
    const int place = getSmallFightByID(creatorId).second;
    return place < 0 ? nullptr : &smallFight[static_cast<std::size_t>(place)];
}

void Alliance::insertSmallFight(SmallFight fight)
{
    smallFight.insert(smallFight.begin(), std::move(fight));
}

void Alliance::removeSmallFight(std::int64_t creatorId)
{
    const int place = getSmallFightByID(creatorId).second;
    if (place < 0) return;
    smallFight.erase(smallFight.begin() + place);
    vq::sendMsg<MSG::UNION_DATA_PREPARED>(dirtyType::SMALFIGHT);
}

void Alliance::playerJoinInSmallFight(std::int64_t creatorId, std::int64_t memberId)
{
    SmallFight* fight = findSmallFight(creatorId);
    if (!fight) return;
    fight->members.push_back(memberId);
    fight->power += powerOf(getMemberByID(memberId));
    if (memberId == player.getID()) fight->myFight = true;
    // With num 5 the fifth member starts the fight; at server time 1000 and a time of 600 it ends
    // at 1600. Without info it keeps its state.
    if (fight->info && static_cast<int>(fight->members.size()) >= fight->info->num) {
        fight->state = SmallFight::STARTED;
        fight->endTime = fight->info->time + player.getServerTime();
    }
    // Comes after the last use of fight, since sorting moves the elements the pointer refers to.
    sortSmallFight();
    vq::sendMsg<MSG::UNION_DATA_PREPARED>(dirtyType::SMALFIGHT);
}

void Alliance::playerLeaveSmallFight(std::int64_t creatorId, std::int64_t memberId)
{
    // The creator's id is the key of the fight, so it cannot go on without him and is removed
    // whole.
    if (memberId == creatorId) return removeSmallFight(creatorId);
    SmallFight* fight = findSmallFight(creatorId);
    if (!fight) return;
    // Power is taken off only if the player was really in the list.
    if (std::erase(fight->members, memberId) > 0) fight->power -= powerOf(getMemberByID(memberId));
    if (memberId == player.getID()) fight->myFight = false;
    vq::sendMsg<MSG::UNION_DATA_PREPARED>(dirtyType::SMALFIGHT);
}

void Alliance::playerJoininBigFight(std::int64_t memberId)
{
    if (!bigFight) return;
    bigFight->members.push_back(memberId);
    bigFight->power += powerOf(getMemberByID(memberId));
    vq::sendMsg<MSG::UNION_DATA_PREPARED>(dirtyType::BIGFIGHT);
}

// Waiting fights come before started ones: the outermost pair that stands wrong changes places, then the next inside it.
// The player's own fight leads.
void Alliance::sortSmallFight()
{
    // Also guards size() - 1 below, which would wrap around on an empty list.
    if (smallFight.size() < 2) return;
    for (std::size_t front = 0, back = smallFight.size() - 1; front < back;) {
        std::size_t started = front, waiting = back;
        while (started < smallFight.size() && smallFight[started].state != SmallFight::STARTED) ++started;
        while (waiting > 0 && smallFight[waiting].state != SmallFight::WAITING) --waiting;
        // Neither scan stops at the other's bound, and the backward one halts at 0 unchecked,
        // hence the tests. From started, waiting, started, waiting, the outer two change places;
        // then the scans cross and the loop ends.
        if (started == smallFight.size() || smallFight[waiting].state != SmallFight::WAITING || started >= waiting) break;
        std::swap(smallFight[started], smallFight[waiting]);
        front = started + 1;
        // Cannot wrap below 0, because started < waiting means waiting is at least 1.
        back = waiting - 1;
    }
    const auto mine = std::find_if(smallFight.begin(), smallFight.end(), [](const SmallFight& fight) { return fight.myFight; });
    // Moves the one fight to the front and shifts those before it back by one, keeping their
    // order.
    if (mine != smallFight.end()) std::rotate(smallFight.begin(), mine, mine + 1);
}

void Alliance::dropEndedFights()
{
    const std::int64_t now = player.getServerTime();
    // Only started fights expire, as endTime is set when a fight starts.
    const std::size_t ended = std::erase_if(
        smallFight, [now](const SmallFight& fight) { return fight.state == SmallFight::STARTED && fight.endTime < now; });
    for (std::size_t i = 0; i < ended; ++i) vq::sendMsg<MSG::UNION_DATA_PREPARED>(dirtyType::SMALFIGHT);

    const bool mine = mySmallFightBase && mySmallFightBase->state == SmallFight::STARTED && mySmallFightBase->endTime < now;
    const bool big = bigFight && bigFight->endTime < now;
    // Both are judged before either is cleared, so one message covers the two.
    if (mine) mySmallFightBase.reset();
    if (big) bigFight.reset();
    if (mine || big) vq::sendMsg<MSG::UNION_DATA_PREPARED>(dirtyType::FIGHTBASEINFO);
}
