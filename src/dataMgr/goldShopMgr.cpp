/*
 * Loads the mall's list after login, asks for it again once an entry has ended, and leads a
 * purchase from the confirmation box to the payment. buyItem opens the box, askForPermission takes
 * the `buying` lock and asks the server, and pay hands the amount and the permit to sdkHelper;
 * httpReqFinishBuyItem reports a finished payment. The heartbeat counts down two pauses: one
 * releases the lock, the other holds back the next automatic fetch.
 */
#include "dataMgr/goldShopMgr.h"

#include "game.h"
#include "player.h"
#include "playerData/globalData.h"
#include "thirdSdk/sdkHelper.h"
#include "vq/dialogs.h"
#include "vq/httpCmd.h"
#include "vq/lang.h"
#include "vq/msgCenter.h"

#include <algorithm>
#include <cmath>
#include <ctime>

using vq::lang::getStrByID;

namespace {

constexpr int channel = 27, fetch = 1, permission = 2, paid = 3;

// The first second of the next day on the player's calendar, which has no place for every number.
std::int64_t nextDay(std::int64_t now)
{
    constexpr std::int64_t day = 86400, year9999 = 253'370'764'800;
    // Without the upper bound localtime could return null for a year that doesn't fit, and its
    // result is dereferenced at once.
    const auto time = static_cast<std::time_t>(std::clamp<std::int64_t>(now, 0, year9999) + day);
    std::tm date = *std::localtime(&time);
    date.tm_hour = date.tm_min = 0;
    date.tm_sec = 1;
    // -1 leaves it to mktime to find out whether summer time holds at that midnight.
    date.tm_isdst = -1;
    return std::mktime(&date);
}

GoldShopMgr::Entry product(std::int64_t sid)
{
    GoldShopMgr::Entry entry{.sid = sid};
    // A sid that the table lacks still makes an entry, but one without info.
    if (const RechargeRow* row = game.data.recharge.bySid(sid))
        entry.info = GoldShopItem{.sid = sid, .name = row->name, .desc = row->desc, .money = row->money};
    return entry;
}

GoldShopMgr::Entry pack(const Record& row)
{
    enum Place { ID, BACKGROUND, ICON, NAME, DESC, SHOW_TIME, MONEY, GOLD, END, VALID, ITEMS, COUNTS };
    const std::int64_t sid = vq::num(row, ID);
    const GoldShopItem info{sid, vq::text(row, NAME), vq::text(row, DESC), static_cast<double>(vq::num(row, MONEY)),
                            vq::num(row, GOLD), vq::numbers(vq::at(row, ITEMS)), vq::numbers(vq::at(row, COUNTS))};
    return {sid, info, vq::num(row, END), vq::num(row, VALID)};
}

}  // namespace

void GoldShopMgr::initData(const Record&)
{
    httpReqRequestData();
}

void GoldShopMgr::heartbeat(std::int64_t dt)
{
    // While the answer is awaited, buyPause is 0 and `buying` stays set; a pause of 3 then frees
    // it after three beats of one second.
    if (buyPause > 0) {
        buyPause -= dt;
        if (buyPause <= 0) buying = false;
    }
    fetchPause = std::max<std::int64_t>(fetchPause - dt, 0);
    if (fetchPause == 0 && anyEnded()) httpReqRequestData();
}

bool GoldShopMgr::anyEnded() const
{
    const auto ended = [now = player.getServerTime()](const Entry& entry) { return entry.endTime != forever && entry.endTime < now; };
    return std::ranges::any_of(entries, [&](const auto& list) { return std::ranges::any_of(list, ended); });
}

// --- the list

void GoldShopMgr::httpReqRequestData()
{
    constexpr std::int64_t retryAfter = 10;
    fetching.send(vq::operation(channel, fetch), [this](const Record& reply) {
        read(vq::at(reply, "mall"));
        // The new list may still hold ended entries; without the pause the next beat would ask
        // again at once.
        fetchPause = anyEnded() ? retryAfter : 0;
        vq::sendMsg<MSG::GOLD_SHOP>(LIST_CHANGED);
    }, {}, [this](const Record&) { fetchPause = retryAfter; });
}

void GoldShopMgr::read(const Record& mall)
{
    enum Part { ALWAYS, EACH_DAY, ONCE, LIMITED };
    entries = {};
    for (const Record& sid : vq::at(mall, ALWAYS)) entries[UNLIMITED].push_back(product(vq::num(sid)));
    for (const Record& row : vq::at(mall, EACH_DAY)) {
        Entry& entry = entries[DAILY].emplace_back(product(vq::num(row, 0)));
        entry.valid = vq::num(row, 1);
        entry.endTime = nextDay(player.getServerTime());
    }
    for (const Record& sid : vq::at(mall, ONCE)) entries[ONCE_AND_LIMITED].push_back(product(vq::num(sid)));
    for (const Record& row : vq::at(mall, LIMITED)) entries[ONCE_AND_LIMITED].push_back(pack(row));
    // Stable, so that of equal sids in the shared group the ONCE product stays before the pack.
    for (auto& list : entries) std::ranges::stable_sort(list, {}, &Entry::sid);
}

GoldShopItem GoldShopMgr::getItemInfo(std::int64_t sid) const
{
    for (const auto& list : entries)
        for (const Entry& entry : list)
            if (entry.sid == sid && entry.info) return *entry.info;
    return {};
}

// --- a purchase

void GoldShopMgr::buyItem(std::int64_t sid)
{
    // The lock is only tested here, not taken: nothing would release it if the box were closed
    // without a yes.
    if (buying || !vq::dialogReceivers.msgBox) return;
    vq::dialogReceivers.msgBox(getStrByID(5522), getStrByID(5523), getStrByID(1209), {}, [this, sid] { askForPermission(sid); });
}

void GoldShopMgr::askForPermission(std::int64_t sid)
{
    if (std::exchange(buying, true)) return;        // a second box was open
    vq::sendOperation(channel, permission, {{"sid", sid}}, [this, sid](const Record& reply) {
        constexpr std::int64_t pause = 3;
        buyPause = pause;
        // A reply without `result` counts as a refusal, after which the list is fetched anew.
        if (vq::num(reply, "result", -1) == 0) pay(sid, reply);
        else httpReqRequestData();
    });
}

void GoldShopMgr::pay(std::int64_t sid, const Record& permit) const
{
    const GoldShopItem item = getItemInfo(sid);
    // sid 0 marks getItemInfo's empty item: a list read in the meantime may have dropped this one.
    if (item.sid == 0) return;
    // Rounded rather than cut, so that a product of 498.9999 becomes 499.
    const std::int64_t amount = std::llround(item.money * globalData::CHARGE_COEF);
    vq::sendMsg<MSG::GOLD_SHOP>(PAYMENT_STARTS);
    game.sdkHelper->buyMallItem(sid, amount, permit);
}

void GoldShopMgr::httpReqFinishBuyItem(std::int64_t sid)
{
    vq::sendOperation(channel, paid, {{"sid", sid}}, [this](const Record& reply) {
        if (vq::num(reply, "result", -1) == 0) httpReqRequestData();
    });
}
