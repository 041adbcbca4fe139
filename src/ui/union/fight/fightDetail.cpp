/*
 * Shows one alliance fight, small or great, as a list of places with buttons to join or leave. The
 * base class draws from fight(), which the two subclasses answer from the player's alliance data,
 * and redraws when the members or the fights of its kind change. A successful join or leave is
 * first entered in that local data. A fight that can no longer be found closes the page.
 */
#include "ui/union/fight/fightDetail.h"

#include "game.h"
#include "obj/alliance/unionDataUse.h"
#include "player.h"
#include "ui/msgBox/msgBox.h"
#include "vq/lang.h"

#include <algorithm>

using namespace engine;
using vq::lang::getStrByID;

namespace {
constexpr int leaveOperation = 45;
}

FightDetail::FightDetail(const Kind& kind_, std::int64_t id_) : kind(kind_), id(id_)
{
    openPage("smallFightDetail.json", getStrByID(kind.title));
    // The row is taken out of the layout as a pattern, and addPlace clones it for each place.
    pattern = list("ListView_places").takeTemplate("Panel_place");
    onTap("Button_more", [] {});
}

// Called at the end of the subclass constructors and not from the base one, where the virtual
// fight() would not yet reach the subclass. A close() from refresh is harmless this early: it
// waits until the page is shown.
void FightDetail::open()
{
    refresh();
    // The subscriptions end when the page is removed, even if a pending request still holds the
    // screen.
    auto& alliance = untilRemoved(std::make_shared<UnionDataUse>());
    alliance.prepare(dirtyType::MEMBER, [this] { refresh(); });
    alliance.prepare(kind.data, [this] { refresh(); });
}

void FightDetail::heartbeat(double dt)
{
    UI::heartbeat(dt);
    if (const auto present = fight()) showFightTime(*root, *present);
}

void FightDetail::refresh()
{
    const auto present = fight();
    // No fight, or one whose info is missing, leaves nothing to draw.
    if (!present) return close();
    fillFight(*root, *present);
    list("ListView_places").clear();
    // Members fill the places from the front, so the player is found before the first free row.
    // With 5 places and him second of two members, rows 3 to 5 offer no joining.
    bool mayJoin = true;
    for (int place = 1; place <= present->places; ++place) {
        const auto index = static_cast<std::size_t>(place - 1);
        if (index < present->members.size() && present->members[index] == player.getID()) mayJoin = false;
        addPlace(*present, place, mayJoin);
    }
}

void FightDetail::addPlace(const Fight& present, int place, bool mayJoin)
{
    const Ref<Node> row = pattern->clone();
    // Places count from 1, members from 0: with two members, place 2 is taken by members[1] and
    // place 3 is free.
    const bool taken = static_cast<std::size_t>(place) <= present.members.size();
    const std::int64_t who = taken ? present.members[static_cast<std::size_t>(place - 1)] : 0;
    const Member* member = taken ? player.getAlliance()->getMemberByID(who) : nullptr;
    row->get<Label>("Label_number").setText(place);
    // A place can be taken by someone the member list doesn't know, perhaps until it arrives; the
    // row then stays without name and power.
    row->get<Label>("Label_member").setText(member ? member->name : "");
    row->get<Label>("Label_power").setText(member ? std::to_string(member->power) : "");
    row->get("Image_member").setVisible(taken);
    Button& join = row->get<Button>("Button_join");
    join.setVisible(!taken && mayJoin);
    onTap(join, [this, &join] {
        operate(&join, allianceChannel, kind.join, {{"id", std::to_string(id)}}, [this](const Record&) { joined(); });
    });
    Button& leaves = row->get<Button>("Button_leave");
    // Leaving is offered in the player's own row alone, and the first place has a caption of its
    // own.
    leaves.setVisible(taken && who == player.getID() && canLeave(present));
    leaves.setCaption(getStrByID(place == 1 ? 1025 : 1883));
    onTap(leaves, [this] { leave(); });
    list("ListView_places").append(row);
}

// --- small

UI_unionSmallFightDetail::UI_unionSmallFightDetail(std::int64_t founder)
    : FightDetail({5135, dirtyType::SMALFIGHT, 44}, founder)
{
    if (const SmallFight* present = player.getAlliance()->getSmallFightByID(id).first; present && present->info) showGrades(*root, *present->info, false);
    open();
}

std::optional<Fight> UI_unionSmallFightDetail::fight() const
{
    const SmallFight* present = player.getAlliance()->getSmallFightByID(id).first;
    // Copies the fight, so the caller's version doesn't change under it when the alliance data
    // does.
    return present && present->info ? std::optional<Fight>(*present) : std::nullopt;
}

void UI_unionSmallFightDetail::joined()
{
    player.getAlliance()->playerJoinInSmallFight(id, player.getID());
}

void UI_unionSmallFightDetail::leave()
{
    // A small fight goes by its founder's id, so equality with the player's id means that he
    // founded it; the question differs accordingly.
    const bool founder = id == player.getID();
    UI_msgBox::ask(*this, 1885, getStrByID(founder ? 5052 : 5053), [this] {
        // The tap was in the question box, not on this page, so the spinner turns in the middle.
        operate(nullptr, allianceChannel, leaveOperation, {{"id", std::to_string(id)}}, [this](const Record&) {
            player.getAlliance()->playerLeaveSmallFight(id, player.getID());
        });
    });
}

// --- great

UI_unionBigFightDetail::UI_unionBigFightDetail() : FightDetail({5136, dirtyType::BIGFIGHT, 47}, player.getID())
{
    // The alliance has one great fight, read without an id; the player's id given to the base goes
    // along in the join request.
    const auto& present = player.getAlliance()->getBigFight();
    if (present && present->info) {
        // A great fight has a single requirement and reward, so the third grade's labels serve for
        // it and the other two panels go.
        for (const char* grade : {"Panel_grade1", "Panel_grade2"}) widget(grade).setVisible(false);
        label("Label_grade3").setText(present->info->power);
        label("Label_reward").setText(fightReward(present->info->reward, 5034, false));
    }
    open();
}

std::optional<Fight> UI_unionBigFightDetail::fight() const
{
    const auto& present = player.getAlliance()->getBigFight();
    return present && present->info ? std::optional<Fight>(*present) : std::nullopt;
}

void UI_unionBigFightDetail::joined()
{
    player.getAlliance()->playerJoininBigFight(player.getID());
}
