/*
 * Fills the two pages from which a team fight is started. The base constructor opens the page and
 * takes both row templates out of the list, so a derived constructor can add rows right after it.
 * A tap on a row's start button ends in the derived start(), which sends the operation and, on the
 * answer, puts a fight built on the client into the alliance and opens its detail page. The small
 * page shares one list between its two tabs, while the great page fills its list once.
 */
#include "ui/union/fight/fightKinds.h"

#include "game.h"
#include "obj/alliance/unionDataUse.h"
#include "player.h"
#include "ui/union/fight/fightDetail.h"
#include "ui/union/fight/fights.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {
constexpr int startSmall = 43, startGreat = 46;
}

FightKinds::FightKinds(int title)
{
    openPage("fightKinds.json", getStrByID(title));
    kindRow = list("ListView_fights").takeTemplate("Panel_kind");
    fightRow = list("ListView_fights").takeTemplate("Panel_fight");
    onTap("Button_more", [] {});
}

Ref<Node> FightKinds::addKind(const Kind& kind)
{
    const Ref<Node> row = kindRow->clone();
    row->get<Label>("Label_name").setText(vq::format(getStrByID(5038), kind.name));
    row->get<Label>("Label_players").setText(kind.players);
    row->get<Label>("Label_power").setText(kind.power);
    row->get<Label>("Label_time").setText(vq::format(getStrByID(5033), vq::datetime::strTime(kind.seconds)));
    row->get<Label>("Label_reward").setText(kind.reward);
    Node& button = row->get("Button_start");
    // The id is copied because the kind may be a temporary of the caller, while the button is held
    // by reference and lives in the row that is appended below.
    onTap(button, [this, &button, sid = kind.sid] { start(sid, button); });
    list("ListView_fights").append(row);
    return row;
}

// --- small ones

UI_unionSmallFight::UI_unionSmallFight(int tab)
    : FightKinds(5135), tabs("Button_tab", FIGHTS, std::clamp<int>(tab, KINDS, FIGHTS)),
      alliance(&untilRemoved(std::make_shared<UnionDataUse>()))
{
    widget("Label_choose").setVisible(false);
    tabs.wire(*root, [this] { turnTo(); });
    // Member data is asked for with an empty callback: nothing here is redrawn when it comes.
    alliance->prepare(dirtyType::MEMBER, [] {});
    turnTo();
}

// Both tabs write to the same list. The kinds tab therefore gives up SMALFIGHT first, whose
// callback would put fights in place of the kinds.
void UI_unionSmallFight::turnTo()
{
    if (tabs.chosen() == KINDS) {
        alliance->release(dirtyType::SMALFIGHT);
        showKinds();
    } else {
        // What the alliance already holds is shown before the data is asked for; the callback then
        // fills the list again.
        showFights();
        alliance->prepare(dirtyType::SMALFIGHT, [this] { showFights(); }, [this] { return showLoading(); });
    }
}

void UI_unionSmallFight::showKinds()
{
    list("ListView_fights").clear();
    for (const SmallFightRow& kind : game.data.smallFight) {
        // A player of power 5000 sees a kind that needs 5000, but not one that needs 5001.
        if (kind.power > player.getPower()) continue;
        const Ref<Node> row = addKind({kind.sid, kind.name, vq::format(getStrByID(5031), kind.num), vq::format(getStrByID(5032), kind.power),
                                       kind.time, {}});
        // The reward given to addKind is empty because this call writes it for the first grade.
        // The touch handlers keep a reference to the kind, so it must be the row of the table and
        // not a copy.
        showGrades(*row, kind, true);
    }
}

void UI_unionSmallFight::showFights()
{
    ListView& rows = list("ListView_fights");
    rows.clear();
    for (const SmallFight& fight : player.getAlliance()->getSmallFight()) {
        // Fight's constructor reads through info, and the tap below needs a first member. The
        // heartbeat must skip by the same test.
        if (!fight.info || fight.members.empty()) continue;         // of a kind that this version doesn't know
        const Ref<Node> row = fightRow->clone();
        fillFight(*row, Fight(fight));
        showGrades(*row, *fight.info, true);
        row->get("Image_mine").setVisible(fight.myFight);
        onTap(row->get("Image_row"), [this, founder = fight.members.front()] { addUI(make<UI_unionSmallFightDetail>(founder)); });
        rows.append(row);
    }
}

// Counts just the fights that showFights gives a row, so that the numbers match the list: if the
// second of three fights has no info, the third one is at row 1.
void UI_unionSmallFight::heartbeat(double dt)
{
    UI::heartbeat(dt);
    if (tabs.chosen() != FIGHTS) return;
    std::size_t row = 0;
    for (const SmallFight& fight : player.getAlliance()->getSmallFight()) {
        if (!fight.info || fight.members.empty()) continue;
        if (Node* shown = list("ListView_fights").item(row++)) showFightTime(*shown, Fight(fight));
    }
}

void UI_unionSmallFight::start(std::int64_t sid, Node& button)
{
    operate(&button, allianceChannel, startSmall, {{"sid", sid}}, [this, sid](const Record&) {
        // The new fight has the player as its one member and 0 in the place where a great fight
        // gets its end.
        const auto fight = parseSmallFight({sid, 0, {player.getID()}});
        if (!fight) return;
        player.getAlliance()->insertSmallFight(*fight);
        addUI(make<UI_unionSmallFightDetail>(player.getID()));
    });
}

// --- great ones

UI_unionBigFight::UI_unionBigFight() : FightKinds(5136)
{
    for (const char* tab : {"Button_tab1", "Button_tab2"}) widget(tab).setVisible(false);
    for (const BigFightRow& kind : game.data.bigFight) {
        const Ref<Node> row = addKind({kind.sid, kind.name, vq::format(getStrByID(5048), kind.num), vq::format(getStrByID(5049), kind.power),
                                       kind.time, fightReward(kind.reward, 5149, true)});
        row->get("Panel_grades").setVisible(false);
    }
}

void UI_unionBigFight::start(std::int64_t sid, Node& button)
{
    operate(&button, allianceChannel, startGreat, {{"sid", sid}}, [this, sid](const Record&) {
        // The kind is looked up by id when the answer comes; without a row, or if parsing fails,
        // no fight is inserted and the page stays.
        const BigFightRow* kind = game.data.bigFight.bySid(sid);
        // The end is reckoned from the server's clock: begun at 1000 with a time of 3600, the
        // fight ends at 4600.
        const auto fight = kind ? parseBigFight({sid, player.getServerTime() + kind->time, {player.getID()}}) : std::nullopt;
        if (!fight) return;
        player.getAlliance()->insertBigFight(*fight);
        addUI(make<UI_unionBigFightDetail>());
        close();
    });
}
