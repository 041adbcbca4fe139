#include "ui/activity/activity.h"

#include "ui/activity/activityMain.h"
#include "vq/lang.h"

UI_activity::UI_activity(int)
{
    openPage("activity.json", vq::lang::getStrByID(5318));
    addChildUI(make<UI_activityMain>());
}
