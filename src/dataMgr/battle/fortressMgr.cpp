/*
 * Holds the last known record of the home kingdom's king battle and announces its changes as
 * KING_BATTLE messages. Records arrive through requestInfo(), which the login, the server's heart,
 * a timer and newly opened screens set off; take() stores them and clears `stale`. Between
 * answers, heartbeat() opens and closes the battle by the server's clock. The reading of a record
 * stands apart from the manager, so that requests for other kingdoms can use it too.
 */
#include "dataMgr/battle/fortressMgr.h"

#include "game.h"
#include "player.h"
#include "vq/hints.h"
#include "vq/httpCmd.h"
#include "vq/msgCenter.h"
#include "vq/tables/heroRows.h"

using globalData::OPEN_STATUS;

namespace {

void tell(FortressMgr::News news, int index = 0)
{
    vq::sendMsg<MSG::KING_BATTLE>({news, index});
}

// The table decides which titles appear and in what order; the server's rows only fill in the
// bearers. A title without a row stays in the list with `granted` false.
std::vector<KingBattle::Title> readTitles(const Record& rows)
{
    constexpr std::int64_t kingsOwn = 3001;
    std::vector<KingBattle::Title> titles;
    for (const KingTitleRow& info : game.data.kingTitle) {
        if (info.sid == kingsOwn) continue;
        // The pointer leads into the game's table, so that table has to stay in place as long as
        // the battle is kept.
        titles.push_back({.info = &info, .sid = info.sid});
        if (!rows.is_array()) continue;
        for (const Record& row : rows)
            if (vq::num(row, 0) == info.sid) titles.back() = {&info, info.sid, true, vq::num(row, 1), vq::text(row, 2)};
    }
    return titles;
}

}  // namespace

KingBattle readKingBattle(const Record& row, std::int64_t now)
{
    const Record& king = vq::at(row, 2);
    const Record& occupier = vq::at(row, 3);
    KingBattle battle{
        .unionID = vq::num(king, 0), .pid = vq::num(king, 2),
        .unionName = vq::text(king, 1), .king = vq::text(king, 3), .image = vq::text(king, 6), .sign = vq::text(king, 7),
        .position = {static_cast<int>(vq::num(king, 4)), static_cast<int>(vq::num(king, 5))},
        .level = static_cast<int>(vq::num(king, 8)),
        .occupier = vq::text(occupier, 0), .occupierUnion = vq::text(occupier, 1),
        .occupierID = vq::num(row, 4), .occupierTime = vq::num(row, 6), .occupierUnionID = vq::num(row, 7),
        .title = readTitles(vq::at(row, 5))};
    battle.startTime = vq::num(row, 0);
    battle.endTime = vq::num(row, 1);
    // Must follow the two times, from which stateAt() works it out.
    battle.open = battle.stateAt(now);
    return battle;
}

vq::HttpCmd kingBattleRequest(std::int64_t kingdom, std::function<void(const KingBattle&)> callback)
{
    constexpr int kingBattle = 11;
    return vq::worldCommand(kingBattle, kingdom, Record::object(), [callback = std::move(callback)](const Record& reply) {
        if (vq::num(reply, "result", -1) == 0 && vq::has(reply, "king"))
            callback(readKingBattle(vq::at(reply, "king"), player.getServerTime()));
    });
}

void FortressMgr::init()
{
    info.reset();
    stale = true;
    subscribers.clear();
    sinceRefresh = 0;
}

void FortressMgr::initData(const Record&)
{
    requestInfo();
}

void FortressMgr::syncData(const Record& heart)
{
    enum Change { CHANGED = 1, URGENT };
    const auto change = vq::num(heart, "king");
    if (change == CHANGED) stale = true;
    // On 1 with no screen subscribed the record is only marked stale, and the next subscribeData()
    // fetches it. On 2 it is fetched at once, whoever is looking.
    if (change == URGENT || (change == CHANGED && !subscribers.empty())) requestInfo();
}

void FortressMgr::heartbeat(std::int64_t dt)
{
    constexpr std::int64_t refresh = 300;
    // Without a first record neither the refresh timer nor the clock below runs.
    if (!info) return;
    if ((sinceRefresh += dt) > refresh) {
        sinceRefresh = 0;
        requestInfo();
    }
    const std::int64_t now = player.getServerTime();
    if (info->open == OPEN_STATUS::OPEN) {
        // The battle ends in the second after endTime: with an end of 200 it is still open at 200
        // and closes at 201.
        if (info->endTime >= now) return;
        info->open = OPEN_STATUS::CLOSE;
        tell(BATTLE_OVER);
    } else if (info->startTime < now && info->endTime > now) {
        info->open = OPEN_STATUS::OPEN;
        tell(BATTLE_BEGINS);
    }
}

void FortressMgr::requestInfo()
{
    vq::sendOperation(24, 1, Record::object(), [this](const Record& reply) {
        if (vq::num(reply, "result", -1) != 0) return;
        if (vq::has(reply, "king")) take(vq::at(reply, "king"));
        // This goes out even if the answer held no king, and after KING_CHANGED if it brought a
        // new one.
        tell(ANSWERED);
    });
}

void FortressMgr::take(const Record& king)
{
    // An empty optional differs from every pid, even 0, so the first record always reports
    // KING_CHANGED, also for a kingdom without a king.
    const std::optional<std::int64_t> before = info ? std::optional(info->pid) : std::nullopt;
    info = readKingBattle(king, player.getServerTime());
    stale = false;
    if (before != info->pid) tell(KING_CHANGED);
}

OPEN_STATUS FortressMgr::getStatus() const
{
    return info ? info->open : OPEN_STATUS::CLOSE;
}

std::int64_t FortressMgr::getTime() const
{
    return info ? info->secondsLeft(info->open, player.getServerTime()) : 0;
}

void FortressMgr::subscribeData(const std::string& screen)
{
    subscribers.insert(screen);
    if (stale) requestInfo();
}

void FortressMgr::granted(std::int64_t title, const std::string& playerName, std::int64_t playerId)
{
    constexpr int titleGranted = 1024;
    // Without a record, or with a title that is not in the list, nothing is changed or shown. The
    // index sent along is the place in `title`, not the sid.
    for (std::size_t i = 0; info && i < info->title.size(); ++i) {
        KingBattle::Title& each = info->title[i];
        if (each.sid != title) continue;
        each.granted = true;
        each.pid = playerId;
        each.playerName = playerName;
        vq::showMsg(titleGranted);
        return tell(TITLE_GRANTED, static_cast<int>(i));
    }
}
