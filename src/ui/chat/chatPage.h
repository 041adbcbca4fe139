#pragma once

#include "dataMgr/chatRoom.h"
#include "ui/ui.h"
#include "vq/uiHelper.h"

// One box of the chat, and the field to write into it.
class UI_chatRoom_chat : public UI
{
public:
    explicit UI_chatRoom_chat(ChatRoom::Channel channel, std::int64_t partner = 0);

private:
    void send();
    void receive(const ChatLine& chat);
    void withdraw(std::int64_t id);
    void add(const ChatLine& chat);
    void addTranslation(const Ref<Node>& row, const ChatLine& chat);
    void showText(Node& row, const std::string& text);

    ChatRoom::Channel channel;
    std::int64_t partner;
    Ref<vq::uiHelper::EditboxCtrl> input;
    Ref<Node> patterns;
    int arriving = 0;                               // timer while the list runs to its end
};
