/*
 * Makes the page for each tab of the alliance search; a tab other than CREATE and INVITATIONS
 * gives the join page, which also passes step 2005 to the guide.
 */
#include "ui/union/findUnion.h"

#include "dataMgr/guide.h"
#include "player.h"
#include "ui/union/unionCreate.h"
#include "ui/union/unionInvites.h"
#include "ui/union/unionJoin.h"
#include "vq/lang.h"

UI_findUnion::UI_findUnion(Tab tab) : TabbedPage(INVITATIONS, tab)
{
    openTabs("findUnion.json", vq::lang::getStrByID(1800));
}

Ref<UI> UI_findUnion::makePage(int tab)
{
    constexpr int lookAround = 2005;
    if (tab == CREATE) return make<UI_unionCreate>();
    if (tab == INVITATIONS) return make<UI_unionInvites>();
    player.guide->stepEx({lookAround});
    return make<UI_unionJoin>();
}
