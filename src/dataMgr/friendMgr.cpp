#include "dataMgr/friendMgr.h"

#include "vq/httpCmd.h"
#include "vq/msgCenter.h"

#include <algorithm>

namespace {

constexpr int friendOperations = 18;

FriendInfo readRow(const Record& row)
{
    enum Place : std::size_t { ID, NAME, ICON, UNION, ONLINE, TIME };
    const Record& online = vq::at(row, ONLINE);
    return {
        .id = vq::num(row, ID),
        .name = vq::text(row, NAME),
        .icon = vq::num(row, ICON),
        .unionName = vq::text(row, UNION),
        .onlineFlag = online.is_boolean() ? online.get<bool>() : vq::num(online) != 0,
        .time = vq::num(row, TIME),
    };
}

}  // namespace

void FriendMgr::init()
{
    lists = {};
    asked.clear();
    localID = 0;
}

void FriendMgr::initData(const Record& reply)
{
    const char* fields[] = {"friend", "fRecvInvites", "fSentInvites"};
    for (std::size_t i = 0; i < lists.size(); ++i) {
        for (const Record& row : vq::at(reply, fields[i])) {
            lists[i].push_back(readRow(row));
            lists[i].back().localId = ++localID;
        }
    }
}

const FriendInfo* FriendMgr::getFriendInfo(std::int64_t localId, List list) const
{
    const auto found = std::ranges::find(getFriends(list), localId, &FriendInfo::localId);
    return found == getFriends(list).end() ? nullptr : &*found;
}

const FriendInfo* FriendMgr::getFriendInfoByID(std::int64_t id, List list) const
{
    const auto found = std::ranges::find(getFriends(list), id, &FriendInfo::id);
    return found == getFriends(list).end() ? nullptr : &*found;
}

// --- the lists

void FriendMgr::add(List list, FriendInfo info)
{
    if (list != RECEIVED && getFriendInfoByID(info.id, list)) return;
    if (info.localId == 0) info.localId = ++localID;
    lists[list - 1].push_back(info);
    vq::sendMsg<MSG::FRIEND_MGR>({FriendNews::ADDED, list, std::move(info)});
}

void FriendMgr::add(List list, const Record& rows)
{
    for (const Record& row : rows) add(list, readRow(row));
}

std::optional<FriendInfo> FriendMgr::remove(List list, std::int64_t id)
{
    auto& infos = lists[list - 1];
    const auto found = std::ranges::find(infos, id, &FriendInfo::id);
    if (found == infos.end()) return {};
    FriendInfo info = std::move(*found);
    infos.erase(found);
    vq::sendMsg<MSG::FRIEND_MGR>({FriendNews::REMOVED, list, info});
    return info;
}

// --- the operations

void FriendMgr::friendSync()
{
    vq::sendOperation(friendOperations, 1, {}, [this](const Record& reply) {
        if (vq::num(reply, "result", -1) == 0) synchronise(vq::at(reply, "friend"));
    });
}

void FriendMgr::synchronise(const Record& changes)
{
    enum Place : std::size_t { ONLINE_CHANGED, FRIENDS_NEW, FRIENDS_GONE, RECEIVED_NEW, RECEIVED_GONE, SENT_NEW, SENT_GONE };
    for (const std::int64_t id : vq::numbers(vq::at(changes, ONLINE_CHANGED))) {
        if (auto info = remove(FRIENDS, id)) {          // and back again: lists have those online first
            info->onlineFlag = !info->onlineFlag;
            add(FRIENDS, std::move(*info));
        }
    }
    add(FRIENDS, vq::at(changes, FRIENDS_NEW));
    for (const std::int64_t id : vq::numbers(vq::at(changes, FRIENDS_GONE))) remove(FRIENDS, id);
    add(RECEIVED, vq::at(changes, RECEIVED_NEW));
    add(SENT, vq::at(changes, SENT_NEW));
    for (const std::int64_t id : vq::numbers(vq::at(changes, SENT_GONE))) remove(SENT, id);
}

void FriendMgr::sendInvite(const std::string& name, Answered answered)
{
    vq::sendOperation(friendOperations, 2, {{"name", name}}, [this, answered = std::move(answered)](const Record& reply) {
        const std::int64_t result = vq::num(reply, "result", -1);
        answered(result);
        if (result == 0) add(SENT, vq::at(reply, "fSentInvites"));
    });
}

bool FriendMgr::operate(int type, std::int64_t id, std::function<void()> agreed, Answered answered)
{
    if (!asked.insert(id).second) return false;
    vq::sendOperation(friendOperations, type, {{"id", id}}, [this, id, agreed = std::move(agreed), answered = std::move(answered)](const Record& reply) {
        asked.erase(id);
        const std::int64_t result = vq::num(reply, "result", -1);
        if (result == 0) agreed();
        if (answered) answered(result);
    });
    return true;
}

void FriendMgr::acceptInvite(std::int64_t id)
{
    operate(3, id, [this, id] {
        if (auto info = remove(RECEIVED, id)) add(FRIENDS, std::move(*info));
    });
}

void FriendMgr::refuseInvite(std::int64_t id)
{
    operate(4, id, [this, id] { remove(RECEIVED, id); });
}

bool FriendMgr::sendDelete(std::int64_t id, Answered answered)
{
    return operate(5, id, [this, id] { remove(FRIENDS, id); }, std::move(answered));
}
