/*
 * Keeps the local picture of the player's alliance in step with the server and answers questions
 * about it. A request for a kind of data passes through prepareData, which announces what is held
 * or has requestData fetch it; the reply goes to updateData. The heartbeat reloads kinds in use
 * and drops what has ended, while synNetInfo reacts to the changes the server reports. Methods for
 * actions such as help, gifts and joined rallies alter the stored data directly and send messages,
 * so that listeners need not wait for a reload.
 */
#include "obj/alliance/alliance.h"

#include "dataMgr/guide.h"
#include "game.h"
#include "player.h"
#include "vq/hints.h"
#include "vq/httpCmd.h"
#include "vq/msgCenter.h"

namespace {

constexpr int firstRequest = 50;
// The index is the dirtyType, so the order must follow that enum: HELP is 5 and sends operation
// 40. Kinds start from 1, and the 0 in front only fills the unused place.
constexpr int operationOf[] = {0, 19, 20, 27, 28, 40, 42, 48, 51, 49, 53};     // by kind of data
constexpr std::int64_t reloadAfter = 10;                                       // seconds
constexpr std::int64_t helpReward = 100;

bool reloadsWhileUsed(int kind)
{
    return kind != dirtyType::BASEINFO && kind != dirtyType::MEMBER && kind != dirtyType::VARIABLENUM;
}

void announce(int kind)
{
    vq::sendMsg<MSG::UNION_DATA_PREPARED>(kind);
}

void notify(UnionNews::Type type)
{
    vq::sendMsg<MSG::UNION_NOTIFY>({.type = type});
}

}  // namespace

// --- life

void Alliance::init(const Record& loginReply)
{
    // unionID is set directly, not through setUnionID, so a login does not send the message for
    // joining an alliance. The kinds need no marking, since a new DataKind starts dirty.
    if (vq::has(loginReply, "league")) {
        unionID = vq::num(loginReply, "league");
        updateMyUnionInfoBase(loginReply);
    }
    unionHomePageData.joinTimes = static_cast<int>(vq::num(loginReply, "skirmJ"));
    unionHomePageData.createTimes = static_cast<int>(vq::num(loginReply, "skirmC"));
    unionHomePageData.battle = vq::has(loginReply, "battle") ? 1 : 0;
}

void Alliance::firstRequestData()
{
    if (unionID == 0) return;
    // One reply carries all three kinds, so it is handed to updateData once for each. This request
    // does not take the requestLock of the kinds.
    vq::sendOperation(allianceChannel, firstRequest, Record::object(), [self = engine::Ref(this)](const Record& reply) {
        if (vq::num(reply, "result", -1) != 0) return;
        for (const int kind : {dirtyType::BASEINFO, dirtyType::MEMBER, dirtyType::VARIABLENUM}) self->updateData(reply, kind);
    });
}

void Alliance::synNetInfo(const Record& heart)
{
    if (vq::num(heart, "league") == 1) requestAgain(dirtyType::BASEINFO);
    if (vq::num(heart, "member") == 1) requestAgain(dirtyType::MEMBER);
    if (vq::has(heart, "leagueNum")) updateData(heart, dirtyType::VARIABLENUM);
    if (vq::has(heart, "leagueId")) {
        // Compared before setUnionID, which overwrites the old id. When the new id is 0,
        // firstRequestData returns without asking.
        const bool changed = vq::num(heart, "leagueId") != unionID;
        setUnionID(vq::num(heart, "leagueId"));
        if (changed) firstRequestData();            // an application was accepted while the player did something else
    }
    updateMyUnionInfoBase(heart);
}

void Alliance::heartBeat(std::int64_t dt)
{
    reloadUsed(dt);
    dropEnded(rallyWar, dirtyType::ATTACK);
    dropEnded(rallyDefense, dirtyType::DEFENSE);
    dropEndedFights();
}

void Alliance::dropEnded(std::vector<RallyWar>& rallies, int kind)
{
    const std::int64_t now = player.getServerTime();
    // A rally whose lastTime equals the current time stays until the next check. The list is
    // already shortened when the messages go out, one for each rally dropped.
    const std::size_t ended = std::erase_if(rallies, [now](const RallyWar& rally) { return rally.lastTime < now; });
    for (std::size_t i = 0; i < ended; ++i) announce(kind);
}

// --- kinds of data

void Alliance::prepareData(int kind, const void* user, const ShowLoading& showLoading, bool tutorialHelp)
{
    if (!known(kind)) return;
    if (unionID == 0 && (!tutorialHelp || player.guide->isFinished())) return;
    // The user is entered before anything is sent, so that reloadUsed counts it even while the
    // first reply is outstanding. A set holds it once, however often it asks, and a single
    // unPrepareData removes it.
    state(kind).users.insert(user);
    if (state(kind).dirty) requestData(kind, showLoading);
    else announce(kind);
}

void Alliance::unPrepareData(int kind, const void* user)
{
    if (known(kind)) state(kind).users.erase(user);
}

bool Alliance::requestData(int kind, const ShowLoading& showLoading)
{
    // While a request is on its way, a second user of the kind sends nothing and gets no spinner
    // from here; the running reply serves both.
    if (state(kind).requestLock) return false;
    state(kind).requestLock = true;
    vq::HttpCmd request = vq::operation(allianceChannel, operationOf[kind], Record::object(),
                                        [self = engine::Ref(this), kind](const Record& reply) {
        if (vq::num(reply, "result", -1) == 0) self->updateData(reply, kind);
        // Released after a refused request too, or the kind could never be asked for again. A
        // reply without a result counts as refused and leaves the stored data as it was.
        self->state(kind).requestLock = false;
    });
    if (showLoading) request.hideLoading = showLoading();
    vq::httpCmdSequence.send(std::move(request));
    return true;
}

void Alliance::requestAgain(int kind)
{
    // Marked before the request, so that a prepareData arriving before the reply does not announce
    // the old data as current.
    state(kind).dirty = true;
    requestData(kind);
}

void Alliance::reloadUsed(std::int64_t dt)
{
    if (dt < 1) return;
    for (int kind = 1; kind <= kinds; ++kind) {
        if (!reloadsWhileUsed(kind)) continue;
        DataKind& data = state(kind);
        data.freshTimer += dt;
        // Nobody looks at the kind, so it is not loaded, only marked: the next prepareData has to
        // fetch it anew.
        if (data.users.empty()) {
            data.freshTimer = 0;
            // The limit must be passed, not reached: with beats of 1 second the request goes out
            // on the eleventh. The kind is not marked dirty, so prepareData goes on announcing the
            // held data meanwhile.
            data.dirty = true;
        } else if (data.freshTimer > reloadAfter) {
            data.freshTimer = 0;
            requestData(kind);
        }
    }
}

// --- identity and rights

void Alliance::setUnionID(std::int64_t id)
{
    if (id != unionID)
        for (DataKind& data : dataKinds) data.dirty = true;                // all of it is another alliance's
    // Set before leaveUnion, so that whoever hears of the departure already reads 0.
    unionID = id;
    if (id == 0) return leaveUnion();
    vq::sendMsg<MSG::UNION_JOIN_SUCCESS>();
    if (player.getFristLeague() == 0) player.clearFristLeague();           // who hears of it still sees the first time
}

void Alliance::leaveUnion()
{
    for (DataKind& data : dataKinds) {
        data.dirty = true;
        // Without users reloadUsed asks for nothing more; a screen has to call prepareData again
        // in the next alliance.
        data.users.clear();
    }
    HomePageInfo& counters = unionHomePageData;
    counters.help = counters.war = counters.defense = counters.applicant = counters.gift = counters.joinAble = 0;
    unionGift.clear();
    notify(UnionNews::LEFT);
}

bool Alliance::haveAuthority(std::string_view right) const
{
    // Each missing link ends in a refusal: no alliance, a member list without the player, or a
    // rank without a row.
    const Member* me = unionID ? getMyUnionInfo() : nullptr;
    const AllienceRankRow* row = me ? game.data.allienceRank.bySid(me->rank) : nullptr;
    return row && row->may(right);
}

// --- base information

void Alliance::changeName(const std::string& name)
{
    baseInfo.name = name;
    announce(dirtyType::BASEINFO);
}

void Alliance::addUnionFunds(std::int64_t n)
{
    baseInfo.funds += n;
    notify(UnionNews::FUNDS);
}

void Alliance::changeHomePageInfo(std::int64_t HomePageInfo::* counter, std::int64_t n)
{
    // n is the new value, not a difference: to go from 3 gifts to 2, the caller passes 2.
    unionHomePageData.*counter = n;
    announce(dirtyType::VARIABLENUM);
}

// --- members

const std::vector<Member>& Alliance::getMembersByRank(int rank) const
{
    // Ranks count from 1, so rank 1 is the first list. The static empty list gives a rank out of
    // range something that outlives the call, as a reference is returned.
    static const std::vector<Member> none;
    return rank >= 1 && rank <= static_cast<int>(members.size()) ? members[static_cast<std::size_t>(rank - 1)] : none;
}

const Member* Alliance::getMemberByID(std::int64_t playerId) const
{
    for (const auto& ofRank : members)
        for (const Member& member : ofRank)
            if (member.id == playerId) return &member;
    return nullptr;
}

const Member* Alliance::getMemberByLocalID(int localId) const
{
    for (const auto& ofRank : members)
        for (const Member& member : ofRank)
            if (member.localID == localId) return &member;
    return nullptr;
}

const Member* Alliance::getMyUnionInfo() const
{
    return getMemberByID(player.getID());
}

// --- rallies

const RallyWar* Alliance::getRallyWarByID(std::int64_t id) const
{
    for (const RallyWar& rally : rallyWar)
        if (rally.id == id) return &rally;
    return nullptr;
}

const RallyWar* Alliance::getRallyDefenseByFellowID(std::int64_t playerId) const
{
    for (const RallyWar& rally : rallyDefense)
        if (rally.fellowID == playerId) return &rally;
    return nullptr;
}

void Alliance::joinAttack(std::int64_t id, std::int64_t soldiers)
{
    const auto rally = std::find_if(rallyWar.begin(), rallyWar.end(), [id](const RallyWar& each) { return each.id == id; });
    if (rally == rallyWar.end()) return;
    rally->joinWar(soldiers);
    announce(dirtyType::ATTACK);
}

void Alliance::joinDefense(std::int64_t playerId, std::int64_t soldiers)
{
    const auto rally = std::find_if(rallyDefense.begin(), rallyDefense.end(),
                                    [playerId](const RallyWar& each) { return each.fellowID == playerId; });
    if (rally == rallyDefense.end()) return;
    rally->joinWar(soldiers);
    announce(dirtyType::DEFENSE);
}

// --- help

// The list may have been loaded anew since the tap: the request is found by who asked and for what.
void Alliance::helpOneMember(std::int64_t playerId, int cdType)
{
    baseInfo.funds += helpReward;
    std::int64_t& today = myUnionInfoBase.todayContri;
    // Only the day's contribution is capped: with 50 left below todayUp it grows by 50, while the
    // funds above get the full 100.
    today = std::min(today + helpReward, MyUnionInfo::todayUp);
    const auto request = std::find_if(unionHelp.begin(), unionHelp.end(), [=](const HelpRequest& each) {
        return each.id == playerId && each.type == cdType;
    });
    if (request != unionHelp.end()) unionHelp.erase(request);
    --unionHomePageData.help;
    announce(dirtyType::HELP);
    vq::sendMsg<MSG::UNION_HELP_INFO_CHANGE>();
    announce(dirtyType::VARIABLENUM);
}

void Alliance::helpAll(const Record& reply)
{
    baseInfo.funds += vq::num(reply, "count");
    myUnionInfoBase.todayContri += vq::num(reply, "count");                // the server has applied the limit
    vq::sendMsg<MSG::UNION_HELP_INFO_CHANGE>();
    updateData(reply, dirtyType::HELP);
    // Counted after updateData has stored the new list. The player's own requests are left out, as
    // he cannot help himself: five requests with one of his give 4.
    changeHomePageInfo(&HomePageInfo::help, std::ranges::count_if(unionHelp, [](const HelpRequest& each) { return each.id != player.getID(); }));
}

void Alliance::requestHelp(int cdType, std::function<void(int)> onSuccess, std::function<void()> onFailure,
                           std::function<void()> hideLoading)
{
    // The callbacks are copied into the reply handler, because it runs after this method has
    // returned. Either may be empty.
    vq::HttpCmd request = vq::operation(allianceChannel, 31, {{"cd", cdType}}, [=](const Record& reply) {
        if (vq::num(reply, "result", -1) != 0) {
            if (onFailure) onFailure();
            return;
        }
        vq::showMsg(1016);
        if (onSuccess) onSuccess(cdType);
    });
    request.hideLoading = std::move(hideLoading);
    vq::httpCmdSequence.send(std::move(request));
}

// --- gifts

void Alliance::receiveGift(std::int64_t id)
{
    const auto gift = std::find_if(unionGift.begin(), unionGift.end(), [id](const UnionGift& each) { return each.id == id; });
    if (gift != unionGift.end()) {
        // The gift stays in the list as opened until clearGift removes it. Its experience goes
        // through setGiftExp, so that the level follows; a gift without a row adds none.
        gift->state = 0;
        if (const UnionGiftRow* row = game.data.unionGift.bySid(gift->sid)) setGiftExp(baseInfo.giftExp + row->exp);
    }
    changeHomePageInfo(&HomePageInfo::gift, unionHomePageData.gift - 1);
    vq::sendMsg<MSG::UNION_RECEIVE_GIFT>(id);
}

void Alliance::clearGift(std::int64_t id)
{
    std::erase_if(unionGift, [id](const UnionGift& gift) { return gift.id == id; });
}

void Alliance::setGiftExp(std::int64_t exp)
{
    baseInfo.giftExp = exp;
    // Assigns only the GiftLevel part of baseInfo, leaving the name, funds and other fields alone.
    // Experience and level must change together here.
    static_cast<GiftLevel&>(baseInfo) = calcGiftLevel(exp);
}
