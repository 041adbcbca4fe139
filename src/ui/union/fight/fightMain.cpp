/*
 * Shows how the player's small fight and the alliance's great battle stand, and leads to their
 * pages. refresh() writes state, member count and badge from the alliance's data, once at the
 * start and again when FIGHTBASEINFO comes. Between these calls the heartbeat renews just the
 * times.
 */
#include "ui/union/fight/fightMain.h"

#include "game.h"
#include "obj/alliance/unionDataUse.h"
#include "player.h"
#include "ui/union/fight/fightDetail.h"
#include "ui/union/fight/fightKinds.h"
#include "ui/union/fight/fights.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/text.h"

using vq::lang::getStrByID;

namespace {
constexpr int officer = 4;                          // and the leader start great battles

// A time that has passed counts as zero: an end of 1000 at server time 1010 gives 0, not -10.
std::string timeTo(std::int64_t end)
{
    return vq::datetime::strTime(std::max<std::int64_t>(end - player.getServerTime(), 0));
}
}

UI_unionFightMain::UI_unionFightMain()
{
    openPage("fightMain.json", getStrByID(5134));
    onTap("Image_small", [this] { addUI(make<UI_unionSmallFight>(UI_unionSmallFight::FIGHTS)); });
    onTap("Image_great", [this] { openGreat(); });
    onTap("Button_more", [] {});
    label("Label_greatTime").setText(vq::datetime::strTime(0));
    refresh();
    auto& alliance = untilRemoved(std::make_shared<UnionDataUse>());
    alliance.prepare(dirtyType::MEMBER, [] {});
    alliance.prepare(dirtyType::FIGHTBASEINFO, [this] { refresh(); });
}

void UI_unionFightMain::refresh()
{
    const auto& mine = player.getAlliance()->getMySmallFightBase();
    // A fight whose kind has no info is shown as if there were none, since the line for its
    // members needs the number of places.
    const bool known = mine && mine->info;
    label("Label_state").setText(getStrByID(known ? 5047 : 5046));
    label("Label_detail").setVisible(known);
    // This must come before showTimes(), which replaces the member count in the same label with
    // the time left once the fight has started.
    if (known) label("Label_detail").setText(vq::format(getStrByID(5037), mine->members.size(), mine->info->num));

    const HomePageInfo& counters = player.getAlliance()->getUnionHomePageInfo();
    // Without join times left the badge is hidden: joinTimes 0 and joinAble 3 give 0, joinTimes 2
    // and joinAble 3 give 3.
    const std::int64_t open = counters.joinTimes == 0 ? 0 : counters.joinAble;
    widget("Image_badge").setVisible(open > 0);
    label("Label_badge").setText(open);
    showTimes();
}

void UI_unionFightMain::heartbeat(double dt)
{
    UI::heartbeat(dt);
    showTimes();
}

void UI_unionFightMain::showTimes()
{
    const Alliance& alliance = *player.getAlliance();
    const auto& mine = alliance.getMySmallFightBase();
    if (mine && mine->state == SmallFight::STARTED) label("Label_detail").setText(timeTo(mine->endTime));
    if (alliance.getBigFight() && alliance.getBigFight()->info) label("Label_greatTime").setText(timeTo(alliance.getBigFight()->endTime));
}

// A great battle that exists comes first, whatever the player's rank. Rank counts only when there
// is none, and a player without a member record is treated like one of low rank.
void UI_unionFightMain::openGreat()
{
    const Alliance& alliance = *player.getAlliance();
    const Member* me = alliance.getMyUnionInfo();
    if (alliance.getBigFight() && alliance.getBigFight()->info) addUI(make<UI_unionBigFightDetail>());
    else if (me && me->rank >= officer) addUI(make<UI_unionBigFight>());
    else addUI(make<UI_unionBigFightNoFight>());
}

UI_unionBigFightNoFight::UI_unionBigFightNoFight()
{
    openPage("noBigFight.json", getStrByID(5136));
    onTap("Button_more", [] {});
}
