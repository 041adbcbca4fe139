/*
 * Three pages of the chat window: one invites a player by name, one lists open invitations, and
 * one reports on a friend's removal. The invitations page never changes its rows on a tap; it
 * passes the answer to the friend manager and rebuilds when news comes. The removal page is told
 * its result from outside through answered.
 */
#include "ui/chat/friendPages.h"

#include "player.h"
#include "playerData/lordName.h"
#include "ui/chat/invitation.h"
#include "vq/common.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

UI_chatRoom_search::UI_chatRoom_search()
{
    constexpr int longestName = 16;
    openPlain("chatRoom_search.json");
    input = vq::uiHelper::labelBind2EditBox(label("Label_input"));
    input->setMaxLength(longestName);
    // The invite button follows the field, both during typing and after a finished change, and is
    // off while the name is empty.
    const auto enable = [this](const std::string& name) { setEnabled("Button_invite", !name.empty()); };
    input->addTypingCallBack(enable);
    input->setOnChangedHandle(enable);
    onTap("Button_invite", [this] {
        // A name that invite turns down stays in the field to be corrected.
        if (invite(input->getString())) input->setString("");
    });
}

UI_chatRoom_invites::UI_chatRoom_invites()
{
    openPlain("chatRoom_invites.json");
    // Both row patterns are taken out first, because fill clears the list they lie in.
    title = list("ListView_invites").takeTemplate("Panel_title");
    invitation = list("ListView_invites").takeTemplate("Panel_invite");
    listen<MSG::FRIEND_MGR>([this](const FriendNews& news) {
        // News of the friends list alone is passed over, as this page shows only the received and
        // the sent.
        if (news.type != FriendMgr::FRIENDS) fill();
    });
    fill();
}

void UI_chatRoom_invites::fill()
{
    list("ListView_invites").clear();
    add(FriendMgr::RECEIVED, 3621);
    add(FriendMgr::SENT, 3622);
}

void UI_chatRoom_invites::add(FriendMgr::List type, int text)
{
    constexpr int longestName = 16;
    const Ref<Node> heading = title->clone();
    heading->get<Label>("Label_title").setText(getStrByID(text));
    list("ListView_invites").append(heading);
    for (const FriendInfo& info : player.friendMgr->getFriends(type)) {
        const Ref<Node> row = invitation->clone();
        const std::string name = lordName(info.unionName, info.name);
        const bool received = type == FriendMgr::RECEIVED;
        row->get<Image>("Image_head").setImage(config.dirUI.headPicture(info.icon));
        // A received name is cut to leave room for the two buttons; a sent one has none and gets a
        // wider label instead.
        row->get<Label>("Label_name").setText(received ? vq::common::omitString(name, longestName) : name);
        row->get<Label>("Label_time").setText(vq::datetime::strDate(info.time, getStrByID(3627)));
        if (!received) row->get<Label>("Label_name").widenArea(1.8);      // no buttons
        for (const char* button : {"Button_accept", "Button_refuse"}) row->get(button).setVisible(received);
        // Only the id is kept, so the handler doesn't depend on the manager's list, which may have
        // changed by the time of the tap.
        onTap(row->get("Button_accept"), [id = info.id] { player.friendMgr->acceptInvite(id); });
        onTap(row->get("Button_refuse"), [id = info.id] { player.friendMgr->refuseInvite(id); });
        list("ListView_invites").append(row);
    }
}

// The first text stands until the answer comes, and the name is kept to be set into that one too.
UI_chatRoom_delete::UI_chatRoom_delete(const std::string& name_) : name(name_)
{
    openPlain("chatRoom_delete.json");
    label("Label_desc").setText(vq::format(getStrByID(123600), name));
}

void UI_chatRoom_delete::answered(std::int64_t result)
{
    // Zero means the friend was removed; any other result brings the second text.
    label("Label_desc").setText(vq::format(getStrByID(result == 0 ? 123601 : 123602), name));
}
