/*
 * Collects chat lines and notices into boxes, one for each channel and one for each private
 * partner, and announces them by message. heartbeat fetches at intervals; receive sorts the reply,
 * asks for translations and files the lines through a Delivery in order. The player's own lines
 * skip that path: sendChat files them at once and withdraws them if the server refuses. The
 * message CHATINFO_NEW serves both filing and withdrawal.
 */
#include "dataMgr/chatRoom.h"

#include "config.h"
#include "dataMgr/hero.h"
#include "dataMgr/serverMgr.h"
#include "dataMgr/stateMgr.h"
#include "dataMgr/vipStatus.h"
#include "game.h"
#include "obj/alliance/alliance.h"
#include "player.h"
#include "vq/dialogs.h"
#include "vq/lang.h"
#include "vq/msgCenter.h"
#include "vq/shieldword.h"
#include "vq/tables/heroRows.h"
#include "vq/translate.h"

#include <algorithm>

namespace {

constexpr std::size_t mostLines = 50;
constexpr int chatOperations = 17;

ChatInfo readRow(const Record& row)
{
    // Columns are read by position: AREA and GM go unread but keep RECEIVER at 6 and TIME at 10.
    enum Place : std::size_t { TYPE, SENDER, NAME, ICON, UNION, AREA, RECEIVER, TEXT, VIP, GM, TIME, TITLE, SERVER, LANGUAGE };
    return {
        .type = static_cast<int>(vq::num(row, TYPE)),
        .srcId = vq::num(row, SENDER),
        .srcName = vq::text(row, NAME),
        .srcIcon = vq::num(row, ICON),
        .srcUnion = vq::text(row, UNION),
        .destId = vq::num(row, RECEIVER),
        .text = vq::text(row, TEXT),
        .vipLv = static_cast<int>(vq::num(row, VIP)),
        .time = vq::num(row, TIME),
        .srcTitle = vq::text(row, TITLE),
        .srcServerId = vq::num(row, SERVER),
        .from = static_cast<int>(vq::num(row, LANGUAGE)),
    };
}

ChatRoom::Channel channelOf(const ChatInfo& chat)
{
    switch (chat.type) {
    case 1: case 2: case 3: return ChatRoom::AREA;
    case ChatInfo::ALLIANCE: return ChatRoom::ALLIANCE;
    case ChatInfo::NOTICE: return ChatRoom::NOTICES;
    default: return ChatRoom::PRIVATE;
    }
}

// The other side of a private talk, whichever of the two wrote the line; it is the key of the
// private box.
std::int64_t partnerOf(const ChatInfo& chat)
{
    return chat.srcId != player.getID() ? chat.srcId : chat.destId;
}

ChatNews news(const ChatLine& line, bool withdrawn = false)
{
    const ChatRoom::Channel channel = channelOf(*line);
    return {channel, channel == ChatRoom::PRIVATE ? partnerOf(*line) : 0, line, withdrawn};
}

ChatInfo ownLine(const std::string& text, ChatRoom::Channel channel, std::int64_t receiver)
{
    const KingTitleRow* title = player.getTitle() != 0 ? game.data.kingTitle.bySid(player.getTitle()) : nullptr;
    const bool allied = player.getAlliance()->getUnionID() != 0;
    return {
        .type = channel == ChatRoom::ALLIANCE ? ChatInfo::ALLIANCE : channel == ChatRoom::PRIVATE ? ChatInfo::PRIVATE : ChatInfo::AREA,
        .srcId = player.getID(),
        .srcName = player.getName(),
        .srcIcon = player.hero->getBaseInfo().sid,
        .srcUnion = allied ? player.getAlliance()->getBaseInfo().name : "",
        .destId = receiver,
        .text = text,
        .vipLv = player.vipStatus->isActive() ? player.vipStatus->getLv() : 0,
        .time = player.getServerTime(),
        .srcTitle = title ? title->name : "",
        .srcServerId = player.serverMgr->getMyServerID(),
    };
}

}  // namespace

void ChatRoom::init()
{
    boxes.clear();
    privateBoxes.clear();
    lines.clear();
    cursor = 0;
    lastId = 0;
    setChannelType(AREA);
    sinceFetch = 0;
    fetch = {};
    // Translations still on their way hold a weak reference to the old session; replacing it makes
    // them expire.
    session = std::make_shared<int>();
}

// --- what others write

// The lines of one reply. They are filed in their order, so one that waits for its translation holds the later ones back.
struct ChatRoom::Delivery {
    // A slot stays null until its line is ready.
    std::vector<ChatLine> ready;
    std::size_t next = 0;
};

void ChatRoom::heartbeat(std::int64_t dt)
{
    if (fetch.underway()) return;
    // A negative step counts as 0. With an interval of 1000, steps of 400 fetch at the third, and
    // the surplus 200 is dropped.
    sinceFetch += std::max<std::int64_t>(dt, 0);
    if (static_cast<double>(sinceFetch) < config.interval.chatRoomSync) return;
    sinceFetch = 0;
    fetch.send(vq::operation(chatOperations, 1), [this](const Record& reply) { receive(reply); });
}

void ChatRoom::receive(const Record& reply)
{
    std::vector<std::shared_ptr<ChatInfo>> fetched;
    for (const char* field : {"msg", "msg1"}) {         // of the own kingdom, of others
        for (const Record& row : vq::at(reply, field)) {
            const auto chat = std::make_shared<ChatInfo>(readRow(row));
            if (channelOf(*chat) != PRIVATE || partnerOf(*chat) != 0) fetched.push_back(chat);
        }
    }
    // The two lists are merged by time; lines of the same time keep the order in which they were
    // read.
    std::ranges::stable_sort(fetched, {}, &ChatInfo::time);

    const auto delivery = std::make_shared<Delivery>();
    delivery->ready.resize(fetched.size());
    for (std::size_t i = 0; i < fetched.size(); ++i) {
        const std::shared_ptr<ChatInfo> chat = fetched[i];
        chat->id = ++lastId;
        makeRoom(*chat);
        const auto fileIt = [this, chat, delivery, i, login = std::weak_ptr(session)](const std::string& translated) {
            // This comes first: after another init the boxes belong to a new login and the late
            // line must not enter them.
            if (login.expired()) return;
            chat->translate = translated;
            delivery->ready[i] = chat;
            flush(*delivery);
        };
        const bool foreign = chat->srcId != player.getID() && chat->from != vq::lang::getCurrentLangID();
        if (foreign) vq::translate::trans(chat->text, fileIt);
        else fileIt({});
    }
}

// If the second of three lines is ready first, nothing is filed; the first then brings both along,
// and the third follows when it is ready.
void ChatRoom::flush(Delivery& delivery)
{
    while (delivery.next < delivery.ready.size() && delivery.ready[delivery.next]) file(delivery.ready[delivery.next++]);
}

// --- the boxes

ChatRoom::Box& ChatRoom::boxOf(const ChatInfo& chat)
{
    const Channel channel = channelOf(chat);
    return channel == PRIVATE ? privateBoxes[partnerOf(chat)] : boxes[channel];
}

// Lines that still wait for their translation don't count yet.
void ChatRoom::makeRoom(const ChatInfo& chat)
{
    Box& box = boxOf(chat);
    if (box.size() < mostLines) return;
    box.pop_front();
    // Dropping the front shifts the notices down by one, so a cursor at 3 goes to 2 to stay on the
    // same notice.
    if (chat.type == ChatInfo::NOTICE && cursor > 0) --cursor;
}

void ChatRoom::file(const ChatLine& line)
{
    boxOf(*line).push_back(line);
    if (line->type != ChatInfo::NOTICE) lines.push_back(line);
    if (lines.size() > mostLines) lines.pop_front();
    vq::sendMsg<MSG::CHATINFO_NEW>(news(line));
}

void ChatRoom::withdraw(const ChatLine& line)
{
    // The pointers are compared, so another line with the same text stays. A line already pushed
    // out is just not found.
    std::erase(boxOf(*line), line);
    std::erase(lines, line);
    vq::sendMsg<MSG::CHATINFO_NEW>(news(line, true));
}

const ChatRoom::Box& ChatRoom::getChatInfos(Channel channel, std::int64_t playerId)
{
    // An unknown key creates an empty box, so there is a box to refer to in either case; that is
    // why this isn't const.
    return channel == PRIVATE ? privateBoxes[playerId] : boxes[channel];
}

ChatLine ChatRoom::getChatInfoByID(Channel channel, std::int64_t playerId, std::int64_t id)
{
    const Box& box = getChatInfos(channel, playerId);
    // Ids need not rise within a box: a line held back by its translation keeps its earlier id but
    // is filed after newer ones.
    const auto found = std::ranges::find(box, id, &ChatInfo::id);
    return found == box.end() ? nullptr : *found;
}

// --- what the player writes

bool ChatRoom::sendChat(const std::string& text, Channel channel, std::int64_t playerId)
{
    if (player.stateMgr->getNospeak()) {
        player.stateMgr->showMuteWarning();
        return false;
    }
    // The own box and the server get the same shielded text.
    const std::string shielded = vq::shieldword::shield(text);
    const auto chat = std::make_shared<ChatInfo>(ownLine(shielded, channel, playerId));
    chat->id = ++lastId;
    makeRoom(*chat);
    file(chat);

    Record fields{{"msg", shielded}, {"from", vq::lang::getCurrentLangID()}};
    if (channel == PRIVATE) fields["id"] = playerId;
    const int type = channel == AREA ? 2 : channel == ALLIANCE ? 5 : 6;
    vq::sendOperation(chatOperations, type, std::move(fields), [this, chat](const Record& reply) {
        if (vq::num(reply, "result", -1) != 0) withdraw(chat);
    });
    return true;
}

// --- the notices

ChatLine ChatRoom::curShowNotice() const
{
    const auto notices = boxes.find(NOTICES);
    return notices != boxes.end() && cursor < notices->second.size() ? notices->second[cursor] : nullptr;
}

ChatLine ChatRoom::nextShowNotice()
{
    // The cursor stops just past the last notice, so the next one to be filed becomes the current
    // one.
    if (curShowNotice()) ++cursor;
    return curShowNotice();
}
