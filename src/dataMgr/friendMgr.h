#pragma once

#include "dataMgr/dataMgr.h"

#include <array>
#include <functional>
#include <optional>
#include <set>
#include <string>
#include <vector>

struct FriendInfo {
    std::int64_t id = 0;                            // the other player
    std::string name;
    std::int64_t icon = 0;                          // sid of his hero
    std::string unionName;                          // empty: he has no alliance
    bool onlineFlag = false;
    std::int64_t time = 0;                          // of the invitation
    std::int64_t localId = 0;                       // of this client, over all lists
};

// Friends, and invitations in both directions. The lists change when the server agrees, and FRIEND_MGR tells it.
class FriendMgr : public DataMgr
{
public:
    enum List { FRIENDS = 1, RECEIVED, SENT };
    using Answered = std::function<void(std::int64_t result)>;

    void init() override;
    void initData(const Record& reply) override;

    const std::vector<FriendInfo>& getFriends(List list = FRIENDS) const { return lists[list - 1]; }
    const FriendInfo* getFriendInfo(std::int64_t localId, List list = FRIENDS) const;
    const FriendInfo* getFriendInfoByID(std::int64_t id, List list = FRIENDS) const;
    static int getMaxSize() { return 100; }

    void friendSync();                              // asks what others have changed
    void sendInvite(const std::string& name, Answered answered);
    void acceptInvite(std::int64_t id);
    void refuseInvite(std::int64_t id);
    bool sendDelete(std::int64_t id, Answered answered);    // false: he is asked about already

private:
    bool operate(int type, std::int64_t id, std::function<void()> agreed, Answered answered = {});
    void synchronise(const Record& changes);
    void add(List list, const Record& rows);
    void add(List list, FriendInfo info);
    std::optional<FriendInfo> remove(List list, std::int64_t id);

    std::array<std::vector<FriendInfo>, 3> lists;
    std::set<std::int64_t> asked;                   // players about whom an answer is due: quick taps ask once
    std::int64_t localID = 0;
};

struct FriendNews {
    enum Oper { ADDED = 1, REMOVED };
    Oper oper = ADDED;
    FriendMgr::List type = FriendMgr::FRIENDS;
    FriendInfo fInfo;
};
template <> struct vq::ParamOf<MSG::FRIEND_MGR> : vq::Carries<FriendNews> {};
