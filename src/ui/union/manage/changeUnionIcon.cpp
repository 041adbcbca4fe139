/*
 * Shows the present emblem, lets the player pick another and sends the choice. The picker answers
 * by the message UNION_CHOOSE_ICON, and the page closes when the news says that the icon has
 * changed. Until a first pick `preview` holds the panel for the new emblem, and so also tells what
 * the browse button does.
 */
#include "ui/union/manage/changeUnionIcon.h"

#include "obj/alliance/alliance.h"
#include "obj/alliance/unionHttpHelper.h"
#include "player.h"
#include "ui/union/unionIcon.h"
#include "ui/union/unionText.h"
#include "vq/lang.h"

using namespace engine;
using vq::lang::getStrByID;

UI_changeUnionIcon::UI_changeUnionIcon() : chosen(player.getAlliance()->getBaseInfo().icon)
{
    openPage("changeUnionIcon.json", getStrByID(5140));
    widget<Image>("Image_current").setImage(unionIcon(chosen));
    for (const char* place : {"Image_current", "Image_new"}) onTap(place, [this] { addUI(make<UI_unionIcon>()); });
    onTap("Button_browse", [this] {
        if (!preview) close();                          // it says "keep" now
        else addUI(make<UI_unionIcon>());
    });
    onTap("Button_change", [this] { player.unionHttpHelper->changeUnionIcon(chosen, showLoading(&widget("Button_change"))); });
    // Taken out of the list here, so that no empty panel shows before a pick.
    preview = list("ListView_emblems").takeTemplate("Panel_new");
    listen<MSG::UNION_CHOOSE_ICON>([this](int icon) { setUnionIcon(icon); });
    listen<MSG::UNION_NOTIFY>([this](const UnionNews& news) {
        if (news.type == UnionNews::ICON_CHANGED) close();
    });
}

void UI_changeUnionIcon::setUnionIcon(std::int64_t icon)
{
    if (icon == chosen) return;
    chosen = icon;
    // The exchange leaves `preview` empty: the panel goes in just once, and from now on the browse
    // button closes the page.
    if (preview) list("ListView_emblems").insert(0, std::exchange(preview, {}));
    widget<Image>("Image_new").setImage(unionIcon(icon));
    widget<Button>("Button_browse").setCaption(getStrByID(1188));
}
