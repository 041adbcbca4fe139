/*
 * Shows the cost and duration of a scouting trip and orders it. The price is checked here before
 * the server is asked, and a reply with an army is handed to marchMgr before the screens close.
 */
#include "ui/march/scout.h"

#include "dataMgr/marchMgr.h"
#include "player.h"
#include "playerData/marchRules.h"
#include "ui/common/dialogs.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/text.h"

using vq::lang::getStrByID;

UI_scout::UI_scout(const ServerMgr::WorldPosition& target, const std::string& name)
{
    static constexpr std::int64_t price = 1000, pace = 1;              // silver; seconds for a unit of distance
    openPopup("scout.json", getStrByID(1313));
    const auto home = player.serverMgr->getMyPosition();
    label("Label_name").setText(name);
    label("Label_position").setText(player.serverMgr->formatPosition(target));
    label("Label_cost").setText(price);
    label("Label_time").setText(
        vq::datetime::strTime(marchSeconds({pace}, target.x - home.x, target.y - home.y)));
    onTap("Button_cancel", [this] { close(); });
    onTap("Button_scout", [this, target] {
        // With 999 silver the notice appears and no request is sent; 1000 is enough.
        if (player.getResource("silver") < price)
            return addModalUI(make<UI_successBox>(getStrByID(5194), vq::format(getStrByID(124794), price)));
        operate(&widget("Button_scout"), 6, 8, {{"x", target.x}, {"y", target.y}}, [this](const Record& reply) {
            // A reply without an army leaves the popup open, so the player can try again.
            if (!vq::has(reply, "army")) return;
            player.marchMgr->moved(reply);
            closeAll();
        });
    });
}
