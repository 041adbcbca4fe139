/*
 * Shows the VIP levels as pages that can be turned, one page for each level. The constructor
 * clones the first page until there are enough and turns to the wanted one. turned() fills the
 * current page and its neighbours when they are first needed, and showWay() updates the parts that
 * depend on the player's state. The set of filled levels ties these together: a VIP message
 * refreshes only those.
 */
#include "ui/vip/vipDetails.h"

#include "dataMgr/vipStatus.h"
#include "game.h"
#include "player.h"
#include "ui/vip/privileges.h"
#include "ui/vip/vip.h"
#include "vq/lang.h"
#include "vq/tables/heroRows.h"
#include "vq/text.h"

#include <algorithm>

using namespace engine;
using vq::lang::getStrByID;

UI_vipDetails::UI_vipDetails(int level)
{
    openPage("vipDetails.json", "VIP");
    auto& pages = widget<PageView>("PagetView_vip");
    while (pages.pageCount() < UI_vip::levels) pages.addPage(pages.pages().front()->clone());
    // Pages count from 0 and levels from 1, so level 3 is page 2; a level outside the range is
    // moved to the nearest end.
    pages.showPage(std::clamp(level, 1, UI_vip::levels) - 1, 0);
    pages.onTurned([this](int) { turned(); });
    // The handler was bound after the first page was chosen, so that page is filled by a direct
    // call.
    turned();
    listen<MSG::VIP>([this] {
        for (const int each : filled) showWay(each);
    });
}

Node& UI_vipDetails::page(int level)
{
    // at() throws for a level that has no page, so callers must keep to 1 up to UI_vip::levels.
    return *widget<PageView>("PagetView_vip").pages().at(static_cast<std::size_t>(level - 1));
}

void UI_vipDetails::turned()
{
    const int current = widget<PageView>("PagetView_vip").page() + 1;
    for (const Ref<Node>& child : widget("Panel_cont").children()) {
        // Children that are not images are skipped. The tag of a point is the level it stands for.
        if (auto* point = dynamic_cast<Image*>(child.get()))
            point->setImage(config.dirUI.common + (point->tag() == current ? "page_point_on.png" : "page_point_off.png"));
    }
    // The neighbours are ready before the player turns to them: level 1 fills 1 and 2, level 5
    // fills 4 to 6. insert() reports a level as new only once, so awards are not appended twice.
    for (int level = std::max(current - 1, 1); level <= std::min(current + 1, UI_vip::levels); ++level)
        if (filled.insert(level).second) fill(level);
}

void UI_vipDetails::fill(int level)
{
    Node& shown = page(level);
    shown.get<Image>("Image_vip").setImage(vq::format("%svip_icon_%d.png", config.dirUI.common, level));
    auto& awards = shown.get<ListView>("ListView_award");
    const Ref<Node> pattern = awards.takeTemplate("Panel_award");
    if (const VipRow* row = game.data.vip.atLevel(level)) {
        for (const std::string& privilege : vipPrivileges(*row)) {
            const Ref<Node> award = pattern->clone();
            award->get<Label>("Label_text").setText(privilege);
            awards.append(award);
        }
    }
    onTap(shown.get("Image_activate"), [this] { openVipCards(*this); });
    onTap(shown.get("Image_get"), [this] { openVipPoints(*this); });
    showWay(level);
}

void UI_vipDetails::showWay(int level)
{
    const VipStatus& vip = *player.vipStatus;
    Node& shown = page(level);
    shown.get("Panel_activate").setVisible(level == vip.getLv() && !vip.isActive());
    Node& missing = shown.get("Panel_getPoints");
    missing.setVisible(level > vip.getLv());
    const VipRow* row = game.data.vip.atLevel(level);
    // Points still missing, never below 0: a level at 500 shows 150 to a player with 350, and 0 to
    // one with 800.
    if (row) missing.get<Label>("Label_text").setText(vq::format(getStrByID(3716), std::max<std::int64_t>(row->points - vip.getPoints(), 0)));
}
