#pragma once

#include "dataMgr/dataMgr.h"

#include <string>

// Friends and invitations: so far how to invite.
class FriendMgr : public DataMgr
{
public:
    void init() override { friends = Record::array(); }
    void initData(const Record& reply) override { friends = vq::at(reply, "friend"); }
    const Record& getFriends() const { return friends; }
    static int getMaxSize() { return 100; }
    void sendInvite(const std::string& name);       // the answer comes as FRIEND_MGR

private:
    Record friends = Record::array();
};

struct FriendNews {
    enum Type { INVITED = 3 };
    Type type = INVITED;
    std::int64_t result = 0;
};
template <> struct vq::ParamOf<MSG::FRIEND_MGR> : vq::Carries<FriendNews> {};
