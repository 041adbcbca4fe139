/*
 * Turns an invitation away on the spot if it names the player himself or the friend list is full;
 * otherwise the server is asked, and its answer comes up as a message box.
 */
#include "ui/chat/invitation.h"

#include "dataMgr/friendMgr.h"
#include "player.h"
#include "vq/dialogs.h"
#include "vq/lang.h"

namespace {

void tell(int title, int text)
{
    using vq::lang::getStrByID;
    if (vq::dialogReceivers.msgBox) vq::dialogReceivers.msgBox(getStrByID(title), getStrByID(text), getStrByID(1209), "", {});
}

}  // namespace

bool invite(const std::string& name)
{
    if (name == player.getName()) return tell(3615, 3617), false;
    if (std::ssize(player.friendMgr->getFriends()) >= FriendMgr::getMaxSize()) return tell(3615, 3616), false;
    player.friendMgr->sendInvite(name, [](std::int64_t result) {
        constexpr int nobodyOfThatName = 14;
        // Any result besides these two passes without a box.
        if (result == 0) tell(3619, 3620);
        if (result == nobodyOfThatName) tell(3615, 3618);
    });
    return true;
}
