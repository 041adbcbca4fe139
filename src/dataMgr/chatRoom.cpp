#include "dataMgr/chatRoom.h"

#include "vq/msgCenter.h"

void ChatRoom::init()
{
    notices.clear();
    cursor = 0;
    last = penult = {};
}

void ChatRoom::addNotice(const Record& chat)
{
    constexpr std::size_t mostNotices = 50;
    constexpr int systemNotice = 6;
    notices.push_back(vq::text(chat, "text"));
    if (notices.size() > mostNotices) {
        notices.pop_front();
        if (cursor > 0) --cursor;
    }
    vq::sendMsg<MSG::CHATINFO_NEW>({systemNotice, 0, chat});
}

std::optional<std::string> ChatRoom::curShowNotice() const
{
    return cursor < notices.size() ? std::optional(notices[cursor]) : std::nullopt;
}

std::optional<std::string> ChatRoom::nextShowNotice()
{
    if (cursor < notices.size()) ++cursor;
    return curShowNotice();
}
