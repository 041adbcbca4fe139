/*
 * Shows one blessing's time, description and percentage, read at opening and again on each
 * GAIN_ACTIVITY message.
 */
#include "ui/activity/hotActivity/gainActivity.h"

#include "dataMgr/gainManager.h"
#include "player.h"
#include "vq/common.h"
#include "vq/lang.h"

using vq::lang::getStrByID;

UI_gainActivity::UI_gainActivity(int kind_) : kind(kind_)
{
    openPage("gainActivity.json", getStrByID(74013));
    listen<MSG::GAIN_ACTIVITY>([this] { refresh(); });
    refresh();
}

void UI_gainActivity::refresh()
{
    constexpr int kindTexts = 74001;                // and on
    // Kinds count from 1 and offers from 0, so kind 3 reads offer 2 here and text 74004 below.
    const Record& blessing = player.gainManager->getOffers().at(static_cast<std::size_t>(kind - 1)).told();
    label("Label_text_time").setText(vq::text(blessing, "activitytime"));
    label("Label_text_desc").setText(getStrByID(kindTexts + kind));
    label("Label_info_num").setText(vq::common::percentText(vq::num(blessing, "value"), vq::common::Plus::never));
}
