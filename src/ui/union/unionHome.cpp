/*
 * The common part of an alliance's home page: it builds the tiles, fills the head and keeps the
 * badges up to date. A derived page decides what a tile opens and supplies the data for show().
 * The constructor lays out the page but subscribes to nothing; the derived constructor calls
 * follow() for that when it has finished its own setup. Tile numbers tie everything together, as
 * they index the looks and form the names of pictures and badges.
 */
#include "ui/union/unionHome.h"

#include "dataMgr/guide.h"
#include "obj/alliance/unionDataUse.h"
#include "player.h"
#include "ui/common/cellRows.h"
#include "ui/common/rollingText.h"
#include "ui/guide/guideUnionWar.h"
#include "ui/hallOfWar/hallOfWar.h"
#include "ui/mail/writeMail.h"
#include "ui/union/getUnionGift.h"
#include "ui/union/manage/inviteMember.h"
#include "ui/union/manage/manageAlliance.h"
#include "ui/union/manage/memberList.h"
#include "ui/union/unionText.h"
#include "vq/hints.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

struct TileLook {
    const char* icon;
    int name;
};
// Indexed by Tile, so the order has to be that of the enum: AID is 3 and takes "alliance_27.png"
// with text 1819. A new tile needs its entry at the same place.
constexpr TileLook tiles[] = {{"alliance_22.png", 1823}, {"alliance_25.png", 1817}, {"alliance_28.png", 1820},
                              {"alliance_27.png", 1819}, {"alliance_32.png", 1824}, {"alliance_29.png", 1821}};

std::string badgeOf(int tile)
{
    return "Badge_tile" + std::to_string(tile);
}

}  // namespace

UnionHome::UnionHome() : alliance(untilRemoved(std::make_shared<UnionDataUse>()))
{
    openPage("unionMain.json", getStrByID(1800));
    addTiles();
    onTap("Image_gift", [this] { addUI(make<UI_getUnionGift>()); });
    onTap("Button_mail", [this] { addUI(make<UI_writeMail>("", "", "", UI_writeMail::UNION)); });
    onTap("Button_applicants", [this] { openApplicants(); });
    onTap("Button_members", [this] { addUI(make<UI_memberList>()); });
    onTap("Button_manage", [this] { addUI(make<UI_manageAlliance>()); });
}

// Not part of the constructor, because showCounts() is virtual: a callback running while UnionHome
// is still being built would reach this class's version and miss the override.
void UnionHome::follow()
{
    alliance.prepare(dirtyType::VARIABLENUM, [this] { showCounts(); });
    alliance.prepare(dirtyType::MEMBER, [this] { setEnabled("Button_applicants", true); });
}

std::string UnionHome::pictureOf(Tile tile)
{
    return "Image_tile" + std::to_string(tile);
}

void UnionHome::addTiles()
{
    CellRows cells(list("ListView_tiles"), "unionTile.json");
    for (const Tile tile : {WAR, SHOP, REINFORCE, AID, PROPERTIES, HELP}) {
        Node& cell = cells.add();
        cell.get<Image>("Image_icon").setImage(config.dirUI.common + tiles[tile].icon);
        cell.get<Label>("Label_name").setText(getStrByID(tiles[tile].name));
        // The cells come from one layout and start with the same names. With the tile's number
        // they can be found from the page: HELP, 5, gets Badge_tile5 and Image_tile5.
        cell.get("Badge_tile").setName(badgeOf(tile));
        Node& background = cell.get("Image_bg");
        background.setName(pictureOf(tile));
        onTap(background, [this, tile] { openTile(tile); });
    }
}

void UnionHome::openHallOfWar()
{
    constexpr int madeUpHall = 7005;
    // Once the guide is finished the real hall opens. Until then the guide's page takes its place,
    // and the step is reported after that page has been added.
    if (player.guide->isFinished()) return addUI(make<UI_hallOfWar>(getStrByID(5125)));
    addUI(make<UI_guideAllianceWar>());
    player.guide->stepEx({madeUpHall});
}

void UnionHome::show(const Head& head)
{
    widget<Image>("Image_icon").setImage(unionIcon(head.icon));
    label("Label_name").setText(getStrByID(1261) + head.name);
    label("Label_leader").setText(getStrByID(1260) + head.leader);
    label("Label_power").setText(head.power);
    label("Label_number").setText(head.members);
    label("Label_language").setText(head.language);
    label("Label_gift").setText(vq::format(getStrByID(1826), head.giftLevel));
    rollText(widget("Panel_message"), head.message, {255, 244, 208});
}

void UnionHome::showCounts()
{
    const HomePageInfo& counts = player.getAlliance()->getUnionHomePageInfo();
    // Both kinds share one badge: two in `war` and one in `defense` show 3.
    showCount(badgeOf(WAR), counts.war + counts.defense);
    showCount(badgeOf(HELP), counts.help);
}

// A badge at 0 is hidden, not removed, so a later count can bring it back.
void UnionHome::showCount(std::string_view badge, std::int64_t count)
{
    widget(badge).setVisible(count > 0);
    widget(badge).get<Label>("Label_count").setText(count);
}

void UnionHome::openApplicants()
{
    // Without the player's own record in the alliance the tap does nothing; with it, the right
    // "apply" decides between the page and a hint.
    if (!player.getAlliance()->getMyUnionInfo()) return;
    if (player.getAlliance()->haveAuthority("apply"))
        return addUI(make<UI_unionInviteMember>(UI_unionInviteMember::APPLICANTS));
    constexpr int notAllowed = 6002;
    vq::showMsg(notAllowed, getStrByID(1268));
}
