#pragma once

#include "dataMgr/dataMgr.h"
#include "vq/httpCmd.h"

#include <deque>
#include <map>
#include <memory>
#include <string>

struct ChatInfo {
    enum Type { AREA = 1, ALLIANCE = 4, PRIVATE, NOTICE };
    std::int64_t id = 0;                        // of this client, over all boxes
    int type = AREA;
    std::int64_t srcId = 0;
    std::string srcName;
    std::int64_t srcIcon = 0;                   // sid of the sender's hero
    std::string srcUnion;
    std::int64_t destId = 0;                    // of a private line
    std::string text;
    std::string translate;                      // empty: there is none
    int vipLv = 0;
    std::int64_t time = 0;
    std::string srcTitle;
    std::int64_t srcServerId = 0;
    int from = 0;                               // language, 0 unknown
};
using ChatLine = std::shared_ptr<const ChatInfo>;

// Everything the player reads and writes in the chat, in boxes of 50 lines, the oldest first.
class ChatRoom : public DataMgr
{
public:
    enum Channel { AREA = 1, ALLIANCE, PRIVATE, NOTICES = 6 };
    using Box = std::deque<ChatLine>;

    void init() override;
    void heartbeat(std::int64_t dt) override;               // asks for new lines

    // False: the player may not write at present, and has been told.
    bool sendChat(const std::string& text, Channel channel, std::int64_t playerId = 0);

    const Box& getChatInfos(Channel channel, std::int64_t playerId = 0);    // with whom, of the private ones
    ChatLine getChatInfoByID(Channel channel, std::int64_t playerId, std::int64_t id);
    ChatLine getLastChatInfo() const { return newest(1); }  // no notice; none: nullptr
    ChatLine getPenultChatInfo() const { return newest(2); }

    Channel getChannelType() const { return channelType; }  // the page that the player saw last
    void setChannelType(Channel channel) { channelType = channel, partner = 0; }
    std::int64_t getPartner() const { return partner; }     // whose private page came after it, 0 none
    void setPartner(std::int64_t playerId) { partner = playerId; }

    // Notices are shown one after another, each once. None: all were shown.
    ChatLine curShowNotice() const;
    ChatLine nextShowNotice();                              // moves on

private:
    struct Delivery;
    void receive(const Record& reply);
    void flush(Delivery& delivery);
    void makeRoom(const ChatInfo& chat);
    void file(const ChatLine& line);
    void withdraw(const ChatLine& line);
    Box& boxOf(const ChatInfo& chat);
    ChatLine newest(std::size_t place) const { return place > lines.size() ? nullptr : lines[lines.size() - place]; }

    std::map<Channel, Box> boxes;
    std::map<std::int64_t, Box> privateBoxes;               // by the other player
    Box lines;                                              // of all boxes but the notices
    std::size_t cursor = 0;                                 // the notice to be shown
    std::int64_t lastId = 0;
    Channel channelType = AREA;
    std::int64_t partner = 0;
    std::int64_t sinceFetch = 0;
    vq::OneRequest fetch;
    std::shared_ptr<int> session;                           // ends with the login; translations may come later
};

struct ChatNews {
    int type = 0;                                           // a ChatRoom::Channel
    std::int64_t id = 0;                                    // the other player, of a private line
    ChatLine chat;
    bool withdrawn = false;                                 // the server refused the player's line: it is gone again
};
template <> struct vq::ParamOf<MSG::CHATINFO_NEW> : vq::Carries<ChatNews> {};
