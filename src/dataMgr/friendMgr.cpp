#include "dataMgr/friendMgr.h"

#include "vq/httpCmd.h"
#include "vq/msgCenter.h"

void FriendMgr::sendInvite(const std::string& name)
{
    vq::sendOperation(18, 2, {{"name", name}}, [](const Record& reply) {
        constexpr int invited = 3;
        vq::sendMsg<MSG::FRIEND_MGR>({invited, static_cast<int>(vq::num(reply, "result", -1))});
    });
}
