/*
 * Two popups for a tapped chat message, the smaller of which leads on to the larger. The larger
 * one can invite the sender as a friend, write to him or show his profile.
 */
#include "ui/chat/chatOper.h"

#include "ui/chat/invitation.h"
#include "ui/common/playerInfo.h"
#include "ui/mail/writeMail.h"
#include "vq/common.h"

using namespace engine;

UI_chatOperMore::UI_chatOperMore(const ChatInfo& chat)
{
    openPopup("chatOperMore.json", chat.srcName);
    for (const char* head : {"Image_head1", "Image_head2"}) widget<Image>(head).setImage(config.dirUI.headPicture(chat.srcIcon));
    // The handlers keep copies of the fields they need, because `chat` is only a reference lent to
    // the constructor.
    onTap("Button_friend", [this, name = chat.srcName] {
        invite(name);
        close();
    });
    onTap("Button_mail", [this, name = chat.srcName] {
        closeAll();
        addUI(make<UI_writeMail>(name));
    });
    onTap("Button_profile", [this, id = chat.srcId, kingdom = chat.srcServerId] {
        closeAll();
        addUI(make<UI_playerInfo>(id, kingdom));
    });
    onTap("Button_block", [] {});
    onTap("Button_cancel", [this] { close(); });
}

UI_chatOper::UI_chatOper(const ChatInfo& chat)
{
    constexpr int longestName = 8;
    openPopup("chatOper.json", "");
    widget<Image>("Image_head").setImage(config.dirUI.headPicture(chat.srcIcon));
    widget<Button>("Button_more").setCaption(vq::common::omitString(chat.srcName, longestName));
    onTap("Button_copy", [] {});
    // The whole message is copied here, since the next popup is built from it long after this
    // constructor has ended.
    onTap("Button_more", [this, chat] {
        addModalUI(make<UI_chatOperMore>(chat));
        close();
    });
    onTap("Button_cancel", [this] { close(); });
}
