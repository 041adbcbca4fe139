/*
 * Sends the request to open a gift, then records it as received, names the reward and calls the
 * caller back. The order matters: the alliance has been told of the gift before opened runs, so a
 * caller can redraw its list from there.
 */
#include "ui/union/openUnionGift.h"

#include "obj/alliance/alliance.h"
#include "player.h"
#include "playerData/reward.h"
#include "ui/ui.h"
#include "vq/hints.h"
#include "vq/lang.h"
#include "vq/text.h"

using vq::lang::getStrByID;

namespace {

std::string rewardName(const Record& reply)
{
    enum Kind { POINTS = 1, DIAMONDS, THING };
    switch (vq::num(reply, "type")) {
    case POINTS: return getStrByID(5110);
    case DIAMONDS: return getStrByID(11306);
    case THING: return rewardOf(vq::num(reply, "sid")).name;
    // An unknown kind has no name, and then the message is left out; the gift still counts as
    // received.
    default: return {};
    }
}

}  // namespace

void openUnionGift(UI& asking, engine::Node& button, std::int64_t gift, std::function<void()> opened)
{
    constexpr int open = 54, received = 4001;
    asking.operate(&button, allianceChannel, open, {{"id", gift}}, [gift, opened = std::move(opened)](const Record& reply) {
        player.getAlliance()->receiveGift(gift);
        if (const std::string name = rewardName(reply); !name.empty()) vq::showMsg(received, vq::format("%s × %d ", name, vq::num(reply, "num")));
        opened();
    });
}
