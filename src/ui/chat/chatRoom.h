#pragma once

#include "dataMgr/chatRoom.h"
#include "dataMgr/friendMgr.h"
#include "ui/common/tabs.h"
#include "ui/ui.h"

class UnionDataUse;

// The chat: one page at a time, and the friends on a panel that slides in from the left.
class UI_chatRoom : public UI
{
public:
    UI_chatRoom();
    void heartbeat(double dt) override;

private:
    enum Page { NONE, AREA, ALLIANCE, PRIVATE, SEARCH, INVITES, REMOVAL };
    void showRemembered();
    void showChannel(ChatRoom::Channel channel);
    void showPrivate(const FriendInfo& info);
    void showPage(Page kind, Ref<UI> next, const std::string& icon, const std::string& title);
    void setTitle(const std::string& icon, const std::string& title);
    void remove(const FriendInfo& info);

    void synchronise();
    void showFriends(bool shown);
    void fillFriends();
    void addFriend(const FriendInfo& info, bool striped);
    Node& addEntry(const char* icon, int text, std::function<void()> open);
    void showBadge(Node& place) const;
    void touchFriend(const FriendInfo& info, const engine::Touch& touch);
    void mark(std::int64_t localId);

    Tabs tabs;
    Ref<UI> page;
    UnionDataUse& allianceData;
    Page current = NONE;
    Ref<Node> patterns, listHeader;             // of the panel's rows
    Ref<Node> beside;                           // the page that the panel leaves free: a tap there closes it
    bool friendsShown = false, expanded = false;
    std::int64_t marked = 0;                    // the friend whose row shows its delete button
    bool swiped = false;                        // the finger on a row is no tap any more
    double sinceSync = 0;
};
