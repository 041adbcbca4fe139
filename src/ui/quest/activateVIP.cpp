/*
 * Leads on to the VIP page or to the privileges of the player's current VIP level, closing this
 * popup before the next page is added.
 */
#include "ui/quest/activateVIP.h"

#include "dataMgr/vipStatus.h"
#include "player.h"
#include "ui/vip/vip.h"
#include "ui/vip/vipDetails.h"
#include "vq/lang.h"

UI_activateVIP::UI_activateVIP()
{
    openPopup("activateVIP.json", vq::lang::getStrByID(1403));
    onTap("Button_vip", [this] { openInstead(make<UI_vip>()); });
    onTap("Button_privileges", [this] { openInstead(make<UI_vipDetails>(player.vipStatus->getLv())); });
}

void UI_activateVIP::openInstead(const Ref<UI>& page)
{
    close();
    addUI(page);
}
