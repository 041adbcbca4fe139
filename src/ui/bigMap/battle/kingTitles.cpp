/*
 * Shows the king of a fortress with his titles, and lets him grant the free ones at home. Each
 * answer to ask() rebuilds the whole list, while news of a granted title redraws a single row from
 * the player's own record. The grant dialog sends the request and hands the reply to the fortress
 * manager; it doesn't touch the list itself.
 */
#include "ui/bigMap/battle/kingTitles.h"

#include "dataMgr/battle/fortressMgr.h"
#include "game.h"
#include "player.h"
#include "playerData/titleBonuses.h"
#include "ui/bigMap/battle/fortressInformation.h"
#include "ui/common/dialogs.h"
#include "ui/common/playerInfo.h"
#include "vq/lang.h"
#include "vq/tables/heroRows.h"
#include "vq/text.h"
#include "vq/uiHelper.h"

using namespace engine;
using vq::lang::getStrByID;

UI_fortressMgr::UI_fortressMgr(const ServerMgr::WorldPosition& place_) : FortressScreen(place_)
{
    openPage("fortressMgr.json", getStrByID(5356));
    // The pattern is taken out before the first show(), which clears the list and then clones this
    // node for every row.
    pattern = list("ListView_titles").takeTemplate("Panel_title");
    onTap("Button_info", [this] { addModalUI(make<UI_fortressMoreInfo>()); });
    onTap("Image_head", [this] {
        if (battle) addUI(make<UI_playerInfo>(battle->pid, 0, std::pair(place.kx, place.ky)));
    });
    listen<MSG::KING_BATTLE>([this](const KingBattleNews& news) {
        if (news.type == FortressMgr::TITLE_GRANTED) granted(news.index);
        else if (news.type != FortressMgr::KING_CHANGED) ask();      // an answer follows a new king
    });
    subscribe("UI_fortressMgr");
    ask();
}

void UI_fortressMgr::show()
{
    showKing();
    ListView& rows = list("ListView_titles");
    rows.clear();
    // Rows are appended in the order of battle->title, so a row and its title share one index.
    // granted() relies on that.
    for (const KingBattle::Title& title : battle->title) {
        const Ref<Node> row = pattern->clone();
        showTitle(*row, title);
        rows.append(row);
    }
}

// The list reaches up to him, or as far as his place when there is no king.
void UI_fortressMgr::showKing()
{
    Node &king = widget("Panel_king"), &rows = widget("ListView_titles");
    king.setVisible(battle->pid != 0);
    // With the list at y 20 and the king's panel at y 500, 100 high, the list gets a height of 480
    // below a king and 580 without one.
    const double top = king.position().y + (king.visible() ? 0 : king.size().height);
    rows.setSize(rows.size().width, top - rows.position().y);
    if (!king.visible()) return;
    const auto line = [](int caption, const auto& value) { return vq::format(getStrByID(8011), getStrByID(caption)) + value; };
    label("Label_king").setText(line(5359, battle->king));
    label("Label_level").setText(line(5458, std::to_string(battle->level)));
    setLine("Label_union", 5382, battle->unionName);
    widget<Image>("Image_head").setImage(config.dirUI.heroHeadpic + battle->image + ".png");
}

void UI_fortressMgr::showTitle(Node& row, const KingBattle::Title& title)
{
    row.get<Image>("Image_title").setImage(config.dirUI.title + std::to_string(title.sid) + ".png");
    row.get<Label>("Label_name").setText(title.info->name);
    row.get<Label>("Label_bonuses").setText(titleBonuses(*title.info, "    "));
    row.get<Label>("Label_holder").setText(title.playerName);
    // The player has to be the king himself, in his home kingdom, and the title must not be
    // granted yet.
    const bool open = isHome() && battle->pid == player.getID() && !title.granted;
    row.get("Image_grant").setVisible(open);
    Node& face = row.get("Image_row");
    if (open) onTap(face, [this, sid = title.sid] { addModalUI(make<UI_titleGrant>(sid)); });
    // A row that was open keeps its tap handler when it is drawn again after the grant; switching
    // touch off is what stops it.
    face.setTouchEnabled(open);
}

void UI_fortressMgr::granted(int index)
{
    const KingBattle* home = player.fortressMgr->getFortressInfo();
    Node* row = list("ListView_titles").item(static_cast<std::size_t>(index));
    // The update comes from the player's own record, so it fits just a screen of his home kingdom.
    // It is also dropped before the first answer and when no row has this index; the cast turns a
    // negative index into a huge one.
    if (!isHome() || !battle || !home || !row) return;
    battle = *home;
    showTitle(*row, battle->title[static_cast<std::size_t>(index)]);
}

UI_titleGrant::UI_titleGrant(std::int64_t title)
{
    constexpr int longestName = 16;
    openPopup("fortressGrant.json", getStrByID(5371));
    const auto name = vq::uiHelper::labelBind2EditBox(label("Label_name"));
    name->setDefaultText(getStrByID(5373));
    name->setMaxLength(longestName);
    // The reply handler holds copies of title and holder and doesn't use the dialog, which closes
    // at once without waiting for the reply.
    onTap("Button_grant", [this, title, name = name.get()] {
        const std::string holder = name->getString();
        if (holder.empty()) addModalUI(make<UI_successBox>(getStrByID(5388), getStrByID(5387)));
        else operate(&widget("Button_grant"), 24, 2, {{"sid", title}, {"name", holder}}, [title, holder](const Record& reply) {
            player.fortressMgr->granted(title, holder, vq::num(reply, "id"));
        });
        close();
    });
}
