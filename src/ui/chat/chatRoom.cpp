/*
 * Runs the chat window: a page area that holds one page at a time, and a friends panel beside it.
 * Tabs, friend rows and the two entries below them all end in showPage, which replaces the page,
 * records its kind in `current` and closes the panel. The friends list is rebuilt whole by
 * fillFriends on each piece of friend news, so what must outlast a rebuild, such as `expanded` and
 * `marked`, is kept in the window. A friend sync is requested on opening, when the panel opens and
 * at intervals.
 */
#include "ui/chat/chatRoom.h"

#include "game.h"
#include "obj/alliance/unionDataUse.h"
#include "player.h"
#include "playerData/lordName.h"
#include "ui/chat/chatPage.h"
#include "ui/chat/friendPages.h"
#include "ui/common/askToJoin.h"
#include "ui/union/unionText.h"
#include "vq/lang.h"
#include "vq/uiHelper.h"

#include <cmath>

using namespace engine;
using vq::lang::getStrByID;

namespace {
// The area that closes the panel must lie above the page, or the page would get the tap.
constexpr int pageZ = 99, overThePage = 100;        // in the room
}

UI_chatRoom::UI_chatRoom()
    : tabs("Button_tab", 2, player.chatRoom->getChannelType(), true), allianceData(untilRemoved(std::make_shared<UnionDataUse>())),
      beside(make<Node>())
{
    openPlain("chatRoom.json");
    patterns = loadLayout(config.dirUI.root + "chatFriends.json");
    tabs.wire(*root, [this] { showChannel(static_cast<ChatRoom::Channel>(tabs.chosen())); });
    onTap("Button_close", [this] { close(); });
    onTap("Button_friends", [this] { showFriends(!friendsShown); });
    // It reaches only up to the origin of the first tab button, which leaves the tabs open to
    // taps.
    beside->setSize(game.visibleSize.width, widget("Button_tab1").toWorld({}).y);
    beside->setVisible(false);
    onTap(*beside, [this] { showFriends(false); });
    uiLayer->addChild(beside, overThePage);

    // The header is cloned once and put back at every rebuild, which keeps its handler and its
    // arrow. The member also keeps it alive when its own tap clears the list.
    listHeader = patterns->get("Panel_list").clone();
    onTap(*listHeader, [this] {
        constexpr double down = 90;
        expanded = !expanded;
        listHeader->get("Image_arrow").run(action::rotateTo(0.1, expanded ? down : 0));
        fillFriends();
    });
    list("ListView_friends").append(listHeader);
    fillFriends();

    synchronise();
    listen<MSG::FRIEND_MGR>([this] { fillFriends(); });
    showRemembered();
}

void UI_chatRoom::heartbeat(double dt)
{
    constexpr double syncInterval = 10;
    UI::heartbeat(dt);
    sinceSync += dt;
    // Every sync resets the clock, so one made by opening the panel puts the next off by a full
    // interval.
    if (sinceSync > syncInterval) synchronise();
}

void UI_chatRoom::synchronise()
{
    sinceSync = 0;
    player.friendMgr->friendSync();
}

// --- the pages

void UI_chatRoom::showRemembered()
{
    const ChatRoom::Channel channel = player.chatRoom->getChannelType();
    const FriendInfo* partner = player.friendMgr->getFriendInfoByID(player.chatRoom->getPartner());
    // The private chat comes back only if the stored channel is ALLIANCE and the partner is still
    // known to the friend manager.
    if (channel == ChatRoom::ALLIANCE && partner) return showPrivate(*partner);
    if (channel == ChatRoom::AREA || player.getAlliance()->getUnionID() != 0) return showChannel(channel);
    layer->after(0, [this] { showChannel(ChatRoom::ALLIANCE); });   // its question needs the scene
}

void UI_chatRoom::showChannel(ChatRoom::Channel channel)
{
    const bool allied = channel == ChatRoom::ALLIANCE;
    // A tap on the tab of the page already shown changes nothing, so a half-written message isn't
    // lost.
    if (current == (allied ? ALLIANCE : AREA)) return;
    const MsgBoxTexts question{getStrByID(5236), getStrByID(5237), getStrByID(1209), getStrByID(2412)};
    // Without an alliance the tabs go back to the stored channel, which is why that is overwritten
    // only after this check.
    if (allied && !inAlliance(*this, question)) return tabs.choose(*root, player.chatRoom->getChannelType());
    player.chatRoom->setChannelType(channel);
    tabs.choose(*root, channel);
    if (!allied) return showPage(AREA, make<UI_chatRoom_chat>(channel), config.dirUI.common + "chat_province_a_icon.png", getStrByID(3630));
    showPage(ALLIANCE, make<UI_chatRoom_chat>(channel), "", "");
    // The title is blank until the alliance's data is there. By then the player may have turned to
    // another page, whose title must not be overwritten.
    allianceData.prepare(dirtyType::BASEINFO, [this] {
        const UnionBaseInfo& alliance = player.getAlliance()->getBaseInfo();
        if (current == ALLIANCE) setTitle(unionIcon(alliance.icon), alliance.name);
    });
}

// No check against `current` here: PRIVATE doesn't tell which friend is shown, so each call builds
// a new page.
void UI_chatRoom::showPrivate(const FriendInfo& info)
{
    player.chatRoom->setPartner(info.id);
    showPage(PRIVATE, make<UI_chatRoom_chat>(ChatRoom::PRIVATE, info.id), config.dirUI.headPicture(info.icon), lordName(info.unionName, info.name));
}

void UI_chatRoom::remove(const FriendInfo& info)
{
    // The page exists before the request so that the answer has somewhere to go; the callback's
    // Ref keeps it even if the player has left it. If nothing was sent, it is dropped unseen.
    const Ref<UI_chatRoom_delete> next = make<UI_chatRoom_delete>(info.name);
    if (player.friendMgr->sendDelete(info.id, [next](std::int64_t result) { next->answered(result); }))
        showPage(REMOVAL, next, "", getStrByID(3631));
}

void UI_chatRoom::showPage(Page kind, Ref<UI> next, const std::string& icon, const std::string& title)
{
    if (page) removeChildUI(page.get());
    page = std::move(next);
    current = kind;
    addChildUI(page, pageZ);
    setTitle(icon, title);
    showFriends(false);
}

void UI_chatRoom::setTitle(const std::string& icon, const std::string& title)
{
    widget("Image_title").setVisible(!icon.empty());
    if (!icon.empty()) widget<Image>("Image_title").setImage(icon);
    label("Label_title").setText(title);
}

// --- the friends

void UI_chatRoom::showFriends(bool shown)
{
    // A call that changes nothing ends here, so showPage can close the panel without asking
    // whether it is open.
    if (std::exchange(friendsShown, shown) == shown) return;
    beside->setVisible(shown);
    // A slide still running would pull against the new one.
    uiLayer->stopAllActions();
    // The whole layer moves right by the panel's width, and back to zero.
    uiLayer->run(action::easeOut(action::moveTo(0.2, {shown ? widget("Panel_friends").size().width : 0, 0})));
    if (!shown) return;
    expanded = false;
    listHeader->get("Image_arrow").setRotation(0);
    synchronise();
    fillFriends();
}

void UI_chatRoom::fillFriends()
{
    showBadge(widget("Button_friends"));
    auto& rows = list("ListView_friends");
    rows.clear();
    rows.append(listHeader);
    const std::vector<FriendInfo>& friends = player.friendMgr->getFriends();
    listHeader->get<Label>("Label_count").setText(
        fmt::format("({}/{})", std::ranges::count(friends, true, &FriendInfo::onlineFlag), friends.size()));
    // Two passes over the same friends put those online first. A folded list skips them all but
    // still shows its count and the entries below.
    for (const bool online : {true, false}) {
        // The header is counted too: the first friend finds one row and stays plain, the second
        // finds two and is striped.
        for (const FriendInfo& info : friends)
            if (expanded && info.onlineFlag == online) addFriend(info, rows.count() % 2 == 0);
    }
    addEntry("chaticon_addFriend.png", 3609, [this] {
        // If the search is already open, only the panel closes, and what was typed stays.
        if (current == SEARCH) return showFriends(false);
        showPage(SEARCH, make<UI_chatRoom_search>(), config.dirUI.common + "chaticon_addFriend.png", getStrByID(3609));
    });
    showBadge(addEntry("chaticon_wait.png", 3610, [this] {
        if (current == INVITES) return showFriends(false);
        showPage(INVITES, make<UI_chatRoom_invites>(), config.dirUI.common + "chaticon_wait.png", getStrByID(3610));
    }));
}

// Returns the new row so that the caller can set its badge; the list keeps it alive.
Node& UI_chatRoom::addEntry(const char* icon, int text, std::function<void()> open)
{
    const Ref<Node> row = patterns->get("Panel_entry").clone();
    row->get<Image>("Image_icon").setImage(config.dirUI.common + icon);
    row->get<Label>("Label_name").setText(getStrByID(text));
    onTap(*row, std::move(open));
    list("ListView_friends").append(row);
    return *row;
}

void UI_chatRoom::showBadge(Node& place) const
{
    const std::size_t invitations = player.friendMgr->getFriends(FriendMgr::RECEIVED).size();
    place.get("Image_badge").setVisible(invitations > 0);
    place.get<Label>("Label_badge").setText(static_cast<std::int64_t>(invitations));
}

void UI_chatRoom::addFriend(const FriendInfo& info, bool striped)
{
    const Ref<Node> row = patterns->get("Panel_friend").clone();
    row->setTag(static_cast<int>(info.localId));
    row->get("Image_stripe").setVisible(striped);
    row->get("Image_online").setVisible(info.onlineFlag);
    row->get<Image>("Image_head").setImage(config.dirUI.headPicture(info.icon));
    row->get<Label>("Label_name").setText(lordName(info.unionName, info.name));
    // The handlers hold a copy of `info`, as the manager's list may change while the row stands.
    row->onTouch([this, info](const Touch& touch) { touchFriend(info, touch); });
    Node& deletion = row->get("Button_delete");
    // A rebuild in the middle of things keeps the delete button on the marked friend.
    deletion.setVisible(info.localId == marked);
    onTap(deletion, [this, info] { remove(info); });
    list("ListView_friends").append(row);
}

// A tap opens the private chat; a finger that strays brings the delete button, or takes it away.
void UI_chatRoom::touchFriend(const FriendInfo& info, const Touch& touch)
{
    constexpr double tapRange = 20;
    if (touch.phase == TouchPhase::began) swiped = false;
    const Vec way = touch.point - touch.start;
    // More than 20 in either direction makes a swipe: 25 across and 3 down is one, 15 and 15 is a
    // tap. `swiped` then holds until the next touch begins, so one touch switches the button once
    // and never opens the chat.
    if (!swiped && (std::abs(way.x) > tapRange || std::abs(way.y) > tapRange) && touch.phase == TouchPhase::moved) {
        swiped = true;
        mark(marked == info.localId ? 0 : info.localId);
    }
    if (!touch.ended() || swiped) return;
    vq::uiHelper::playSound("button.wav");
    showPrivate(info);
}

void UI_chatRoom::mark(std::int64_t localId)
{
    marked = localId;
    // One friend at most is marked, and 0 marks nobody. The header and the entries share this
    // list, so a row may lack the button.
    for (const Ref<Node>& row : list("ListView_friends").items())
        if (Node* deletion = row->find("Button_delete")) deletion->setVisible(row->tag() == localId);
}
