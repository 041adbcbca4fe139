#include "ui/market/sourceHelp.h"

#include "dataMgr/serverMgr.h"
#include "obj/alliance/alliance.h"
#include "player.h"
#include "vq/lang.h"

UI_sourceHelp::UI_sourceHelp(std::int64_t memberId)
{
    const Member* member = player.getAlliance()->getMemberByID(memberId);
    if (!member) {
        close();
        return;
    }
    openPage("sourceHelp.json", vq::lang::getStrByID(1701));
    const auto [kx, ky] = player.serverMgr->getWorldPos(member->position.k);
    label("Label_name").setText(member->name);
    label("Label_position").setText(player.serverMgr->formatPosition({kx, ky, member->position.x, member->position.y}, true));
}
