/*
 * Sends an invitation by name and passes the answer on as FRIEND_MGR, with -1 if `result` is
 * absent.
 */
#include "dataMgr/friendMgr.h"

#include "vq/httpCmd.h"
#include "vq/msgCenter.h"

void FriendMgr::sendInvite(const std::string& name)
{
    vq::sendOperation(18, 2, {{"name", name}}, [](const Record& reply) {
        vq::sendMsg<MSG::FRIEND_MGR>({.type = FriendNews::INVITED, .result = vq::num(reply, "result", -1)});
    });
}
