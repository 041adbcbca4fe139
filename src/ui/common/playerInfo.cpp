/*
 * Opens a profile page at once with empty figures and fills it when the answer to the request
 * arrives. The constructor builds the statistic rows first and settles the kingdom that the
 * requests go to. `fill` then spreads the answer over the labels, the title row and the figures,
 * and stores the name and alliance id that the buttons pass on. The hero isn't part of the profile
 * and is asked for separately when his button is tapped.
 */
#include "ui/common/playerInfo.h"

#include "dataMgr/serverMgr.h"
#include "game.h"
#include "player.h"
#include "playerData/battleFigures.h"
#include "playerData/titleBonuses.h"
#include "ui/common/askWorld.h"
#include "ui/cemetery/cemeteryOtherPlayer.h"
#include "ui/chat/invitation.h"
#include "ui/hero/othersHero.h"
#include "ui/mail/writeMail.h"
#include "ui/march/capturedHero.h"
#include "ui/msgBox/msgBox.h"
#include "ui/union/unionInfo.h"
#include "vq/lang.h"
#include "vq/tables/allianceRows.h"
#include "vq/tables/heroRows.h"
#include "vq/tables/systemRows.h"

using namespace engine;
using vq::lang::getStrByID;

UI_playerInfo::UI_playerInfo(std::int64_t playerId_, std::int64_t kingdom_, std::optional<std::pair<int, int>> cell)
    : playerId(playerId_), kingdom(kingdom_)
{
    openPage("playerInfo.json", getStrByID(10301));
    // Comes before the request, because `fill` writes into the labels collected here.
    addStatisticRows();
    if (cell) {
        const ServerListRow* server = player.serverMgr->getServerByPos(cell->first, cell->second);
        // The cell overrides the kingdom passed in: if no server lies there, the kingdom becomes 0
        // and not the argument's value.
        kingdom = server ? server->sid : 0;
    }

    onTap("Button_cemetery", [this] { addUI(make<UI_cemeteryOtherPlayer>(playerId)); });
    onTap("Button_prison", [this] { addUI(make<UI_Prison_Info>(playerId)); });
    onTap("Button_union", [this] { addUI(make<UI_unionInfo>(unionId, kingdom)); });
    // `name`, like `unionId` and `kingdom` above, is read at the tap and so has the value from the
    // answer.
    onTap("Button_mail", [this] { addUI(make<UI_writeMail>(name)); });
    onTap("Button_hero", [this] { openHero(); });
    onTap("Button_friend", [this] {
        // The name is copied into the inner function, which therefore doesn't need this page when
        // it runs.
        UI_msgBox::ask(*this, 3603, 3628, [name = name] { invite(name); });
    });
    // These three need data from the answer, so they stay disabled until `fill`. The cemetery,
    // prison and hero buttons need no more than the id and kingdom known already.
    for (const char* button : {"Button_union", "Button_mail", "Button_friend"}) setEnabled(button, false);
    askWorld(*this, 5, kingdom, {{"id", playerId}}, [this](const Record& profile) { fill(profile); });
}

void UI_playerInfo::addStatisticRows()
{
    auto& rows = list("ListView_info");
    // Kept as a member, since it enters the list only if the player turns out to have a title.
    titleRow = rows.takeTemplate("Panel_title");
    const Ref<Node> heading = rows.takeTemplate("Panel_heading"), statistic = rows.takeTemplate("Panel_statistic");
    bool striped = false;
    for (const PlayerBattleInfoRow& info : game.data.playerBattleInfo) {
        const bool isHeading = info.type == 1;
        const Ref<Node> row = (isHeading ? heading : statistic)->clone();
        row->get<Label>("Label_info").setText(isHeading ? info.info : info.info + ":");
        if (!isHeading) {
            row->get("Image_stripe").setVisible(striped);
            // The list holds the rows and these are plain pointers into them, so the rows must
            // stay in the list as long as `figures` is used. Headings add no entry, which keeps
            // the figures in step with the statistics alone.
            figures.push_back(&row->get<Label>("Label_figure"));
        }
        // Stripes start anew below each heading: the first statistic is plain, the second striped,
        // the third plain.
        striped = !isHeading && !striped;
        rows.append(row);
    }
}

void UI_playerInfo::fill(const Record& profile)
{
    // The values are positions in the city record, so a change of order here changes which field
    // is read.
    enum Place : std::size_t { NAME, TAG, RANK, POWER, KILLS, HEAD, VIP, UNION, TITLE, CONTRIBUTION, COUNTS };
    const Record& city = vq::at(profile, "city");
    name = vq::text(city, NAME);
    const std::string tag = vq::text(city, TAG);
    label("Label_name").setText(tag.empty() ? name : getStrByID(21) + tag + getStrByID(22) + "\n" + name);
    // Rank 0 is not looked up. Like a rank missing from the table, it hides the picture.
    const UnionRankRow* rank = vq::num(city, RANK) != 0 ? game.data.unionRank.bySid(vq::num(city, RANK)) : nullptr;
    widget("Image_rank").setVisible(rank != nullptr);
    if (rank) widget<Image>("Image_rank").setImage(config.dirUI.common + rank->image);
    widget<Image>("Image_head").setImage(config.dirUI.headPicture(vq::num(city, HEAD)));
    label("Label_union").setText(getStrByID(10302) + vq::text(city, UNION));
    label("Label_power").setText(vq::num(city, POWER));
    label("Label_kills").setText(vq::num(city, KILLS));
    label("Label_vip").setText(vq::num(city, VIP));
    label("Label_contribution").setText(vq::num(city, CONTRIBUTION));
    showTitle(vq::num(city, TITLE));
    showStatistics(vq::numbers(vq::at(city, COUNTS)));

    // No mail or friend request to oneself, nor to a profile without a name, since both work by
    // name.
    const bool stranger = playerId != player.getID() && !name.empty();
    setEnabled("Button_mail", stranger);
    setEnabled("Button_friend", stranger);
    // The alliance id stands in the profile itself, not in its city. At 0 the button stays
    // disabled.
    unionId = vq::num(profile, "id");
    setEnabled("Button_union", unionId != 0);
}

void UI_playerInfo::showTitle(std::int64_t sid)
{
    const KingTitleRow* title = sid != 0 ? game.data.kingTitle.bySid(sid) : nullptr;
    // Without a title, or with an unknown one, the title row never enters the list.
    if (!title) return;
    const std::string picture = config.dirUI.title + std::to_string(sid) + ".png";
    label("Label_title").setText(title->name);
    titleRow->get<Label>("Label_titleName").setText(title->name);
    titleRow->get<Label>("Label_bonuses").setText(titleBonuses(*title, "  "));
    titleRow->get<Image>("Image_left").setImage(picture);
    titleRow->get<Image>("Image_right").setImage(picture);
    // Index 0 puts the title above the statistics, which are in the list already.
    list("ListView_info").insert(0, titleRow);
}

void UI_playerInfo::showStatistics(const std::vector<std::int64_t>& counts)
{
    const std::vector<std::string> texts = battleFigures(counts);
    // Stops at the shorter of the two: three texts for five figures leave the last two labels
    // untouched.
    for (std::size_t i = 0; i < std::min(texts.size(), figures.size()); ++i) figures[i]->setText(texts[i]);
}

void UI_playerInfo::openHero()
{
    // Uses the kingdom settled in the constructor, so the hero is asked for in the same place as
    // the profile.
    askWorld(*this, 6, kingdom, {{"id", playerId}}, [this](const Record& reply) {
        addUI(make<UI_othersHero>(vq::at(reply, "hero"), vq::at(reply, "equipN"), vq::num(reply, "lv")));
    }, [this] { UI_msgBox::tell(*this, 1884, 74027); }, &widget("Button_hero"));
}
