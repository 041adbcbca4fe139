/*
 * Opens the activity page and fills it with the ranked events for page 1, or with the offers for
 * any other number.
 */
#include "ui/activity/activity.h"

#include "ui/activity/activityHot.h"
#include "ui/activity/activityMain.h"
#include "vq/lang.h"

UI_activity::UI_activity(int page)
{
    openPage("activity.json", vq::lang::getStrByID(page == 1 ? 5318 : 5366));
    if (page == 1) addChildUI(make<UI_activityMain>());
    else addChildUI(make<UI_activityHot>());
}
