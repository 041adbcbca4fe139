/*
 * Offers what can be done about one member: look at his profile, write to him, change his rank or
 * expel him. Both pop-ups work on a copy of the member, and the first looks him up again by id
 * where it needs his present rank. A rank change goes from choose, which moves the mark, to
 * confirm, which sends it; expelling goes through a question first.
 */
#include "ui/union/manage/manageFellow.h"

#include "game.h"
#include "obj/alliance/alliance.h"
#include "obj/alliance/unionDataUse.h"
#include "player.h"
#include "ui/common/playerInfo.h"
#include "ui/mail/writeMail.h"
#include "ui/msgBox/msgBox.h"
#include "vq/hints.h"
#include "vq/lang.h"
#include "vq/tables/allianceRows.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

std::string rankPicture(int rank)
{
    const UnionRankRow* row = game.data.unionRank.bySid(rank);
    return config.dirUI.common + (row ? row->image : "");
}

std::string rankName(int rank)
{
    const UnionRankRow* row = game.data.unionRank.bySid(rank);
    return row ? row->name : "";
}

// Gives 0 without a member record. No rank from 1 to 4 lies below that, so the promotion pop-up
// then shows no choices.
int ownRank()
{
    const Member* me = player.getAlliance()->getMyUnionInfo();
    return me ? me->rank : 0;
}

}  // namespace

UI_manageFellow::UI_manageFellow(const Member& member_) : member(member_)
{
    openPopup("manageMember.json", getStrByID(5130));
    widget<Image>("Image_rank").setImage(rankPicture(member.rank));
    label("Label_name").setText(member.name);
    onTap("Button_profile", [this] {
        addUI(make<UI_playerInfo>(member.id, member.position.k));
        close();
    });
    onTap("Button_mail", [this] {
        addUI(make<UI_writeMail>(member.name));
        close();
    });
    onTap("Button_rank", [this] {
        // He may have left or changed rank since this pop-up opened, so the next one gets his
        // present record, or doesn't open if there is none.
        if (const Member* now = player.getAlliance()->getMemberByID(member.id)) addModalUI(make<UI_memberPromote>(*now));
    });
    onTap("Button_expel", [this] { askToExpel(); });
    // Equal ranks don't count as above: a player of rank 3 can act on rank 2 but not on another 3.
    // This is worked out once, here; the callback below renews just the picture.
    const bool above = ownRank() > member.rank;
    setEnabled("Button_rank", above && player.getAlliance()->haveAuthority("promote"));
    setEnabled("Button_expel", above && player.getAlliance()->haveAuthority("kick"));
    untilRemoved(std::make_shared<UnionDataUse>()).prepare(dirtyType::MEMBER, [this] {
        if (const Member* now = player.getAlliance()->getMemberByID(member.id)) widget<Image>("Image_rank").setImage(rankPicture(now->rank));
    });
}

void UI_manageFellow::askToExpel()
{
    UI_msgBox::ask(*this, 5210, vq::format(getStrByID(1179), member.name), [this] {
        operate(nullptr, allianceChannel, 6, {{"id", std::to_string(member.id)}}, [this](const Record&) {
            constexpr int expelled = 1012;
            vq::showMsg(expelled);
            close();
        });
    });
}

UI_memberPromote::UI_memberPromote(const Member& member_) : member(member_), chosen(member.rank)
{
    constexpr int highest = 4;                      // the leadership is handed over elsewhere
    openPopup("memberPromote.json", getStrByID(1871));
    label("Label_now").setText(vq::format(getStrByID(1877), member.name, rankName(member.rank)));
    for (int rank = 1; rank <= highest; ++rank) {
        const std::string number = std::to_string(rank);
        Node& choice = widget("Panel_rank" + number);
        // With an own rank of 3 the panels 1 and 2 are shown and 3 and 4 hidden, so a member can't
        // be raised to the player's own level.
        choice.setVisible(rank < ownRank());
        choice.get<Image>("Image_rank").setImage(rankPicture(rank));
        choice.get<Label>("Label_rank").setText(rankName(rank));
        choice.get("Image_mark").setVisible(false);
        auto& background = choice.get<Image>("Image_bg");
        background.setName("Image_choice" + number);
        if (rank == member.rank) {
            for (Node* part : {static_cast<Node*>(&background), &choice.get("Image_rank")}) part->setTint({128, 128, 128});
            // The present rank takes no taps, so once another is chosen, chosen doesn't return to
            // it.
            background.setTouchEnabled(false);
        } else {
            onTap(background, [this, rank] { choose(rank); });
        }
    }
    onTap("Button_cancel", [this] { close(); });
    onTap("Button_confirm", [this] { confirm(); });
}

void UI_memberPromote::choose(int rank)
{
    // Before the first choice chosen equals the member's rank, and no mark is shown there.
    if (chosen != member.rank) widget("Panel_rank" + std::to_string(chosen)).get("Image_mark").setVisible(false);
    chosen = rank;
    widget("Panel_rank" + std::to_string(chosen)).get("Image_mark").setVisible(true);
}

void UI_memberPromote::confirm()
{
    // Still the starting value: no other rank has been chosen, so there is nothing to send.
    if (chosen == member.rank) return;
    operate(&widget("Button_confirm"), allianceChannel, 9, {{"lv", chosen}, {"id", std::to_string(member.id)}}, [this](const Record&) {
        constexpr int lowered = 1013, raised = 1014;
        vq::showMsg(chosen < member.rank ? lowered : raised);
        close();
    });
}
