#include "ui/union/unionMain.h"

#include "game.h"
#include "obj/alliance/unionDataUse.h"
#include "player.h"
#include "ui/common/cellRows.h"
#include "ui/common/rollingText.h"
#include "ui/hallOfWar/hallOfWar.h"
#include "ui/mail/writeMail.h"
#include "ui/union/getUnionGift.h"
#include "ui/union/manage/inviteMember.h"
#include "ui/union/manage/manageAlliance.h"
#include "ui/union/manage/memberList.h"
#include "ui/union/shop/unionShopMain.h"
#include "ui/union/unionHelp.h"
#include "ui/union/unionInfoProp.h"
#include "ui/union/unionSourceHelp.h"
#include "ui/union/unionText.h"
#include "vq/hints.h"
#include "vq/lang.h"
#include "vq/text.h"

#include <algorithm>

using namespace engine;
using vq::lang::getStrByID;

namespace {

template <class Screen, auto... arguments> void open(UI& page)
{
    page.addUI(make<Screen>(arguments...));
}

void openProperties(UI& page)
{
    const Alliance& alliance = *player.getAlliance();
    page.addUI(make<UI_unionInfoProp>(alliance.getUnionID(), alliance.getMembers()));
}

struct Tile {
    const char* icon;
    int name;
    void (*open)(UI& page);
};
enum TileNumber : std::size_t { WAR, SHOP, REINFORCE, AID, PROPERTIES, HELP };
constexpr Tile tiles[] = {
    {"alliance_22.png", 1823, [](UI& page) { page.addUI(make<UI_hallOfWar>(getStrByID(1823))); }},
    {"alliance_25.png", 1817, open<UI_unionShopMain>},
    {"alliance_28.png", 1820, open<UI_unionSourceHelp, UI_unionSourceHelp::SOLDIERS>},
    {"alliance_27.png", 1819, open<UI_unionSourceHelp, UI_unionSourceHelp::RESOURCES>},
    {"alliance_32.png", 1824, openProperties},
    {"alliance_29.png", 1821, open<UI_unionHelp>},
};

std::string badgeOf(std::size_t tile)
{
    return "Badge_tile" + std::to_string(tile);
}

}  // namespace

UI_unionMain::UI_unionMain()
{
    openPage("unionMain.json", getStrByID(1800));
    addTiles();
    onTap("Image_gift", [this] { addUI(make<UI_getUnionGift>()); });
    onTap("Button_mail", [this] { addUI(make<UI_writeMail>("", "", "", UI_writeMail::UNION)); });
    onTap("Button_applicants", [this] { openApplicants(); });
    onTap("Button_members", [this] { addUI(make<UI_memberList>()); });
    onTap("Button_manage", [this] { addUI(make<UI_manageAlliance>()); });

    auto& alliance = untilRemoved(std::make_shared<UnionDataUse>());
    alliance.prepare(dirtyType::BASEINFO, [this] { showAlliance(); });
    alliance.prepare(dirtyType::VARIABLENUM, [this] { showCounts(); });
    alliance.prepare(dirtyType::MEMBER, [this] { setEnabled("Button_applicants", true); });
}

void UI_unionMain::addTiles()
{
    CellRows cells(list("ListView_tiles"), "unionTile.json");
    for (std::size_t i = 0; i < std::size(tiles); ++i) {
        Node& cell = cells.add();
        cell.get<Image>("Image_icon").setImage(config.dirUI.common + tiles[i].icon);
        cell.get<Label>("Label_name").setText(getStrByID(tiles[i].name));
        cell.get("Badge_tile").setName(badgeOf(i));
        Node& background = cell.get("Image_bg");
        background.setName("Image_tile" + std::to_string(i));
        onTap(background, [this, i] { tiles[i].open(*this); });
    }
}

void UI_unionMain::showAlliance()
{
    const UnionBaseInfo& info = player.getAlliance()->getBaseInfo();
    widget<Image>("Image_icon").setImage(unionIcon(info.icon));
    label("Label_name").setText(getStrByID(1261) + info.name);
    label("Label_leader").setText(getStrByID(1260) + info.chairman);
    label("Label_power").setText(info.power);
    label("Label_number").setText(memberCount(info.memNum));
    label("Label_language").setText(languageName(player.getAlliance()->getUnionLanguage()));
    label("Label_gift").setText(vq::format(getStrByID(1826), info.giftLevel));
    rollText(widget("Panel_message"), info.message, {255, 244, 208});
}

void UI_unionMain::showCounts()
{
    const Alliance& alliance = *player.getAlliance();
    const HomePageInfo& counts = alliance.getUnionHomePageInfo();
    showCount("Badge_applicants", counts.applicant);
    showCount(badgeOf(WAR), counts.war + counts.defense);
    showCount(badgeOf(HELP), counts.help);
    showCount("Badge_gift", std::ranges::count_if(alliance.getUnionGift(), [](const UnionGift& gift) {
        return gift.claimable(player.getServerTime());
    }));
}

void UI_unionMain::showCount(std::string_view badge, std::int64_t count)
{
    widget(badge).setVisible(count > 0);
    widget(badge).get<Label>("Label_count").setText(count);
}

void UI_unionMain::openApplicants()
{
    if (!player.getAlliance()->getMyUnionInfo()) return;
    if (player.getAlliance()->haveAuthority("apply"))
        return addUI(make<UI_unionInviteMember>(UI_unionInviteMember::APPLICANTS));
    constexpr int notAllowed = 6002;
    vq::showMsg(notAllowed, getStrByID(1268));
}
