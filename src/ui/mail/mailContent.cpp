/*
 * Shows one mail of a box and keeps it current. Opening, the arrow buttons and a change of the
 * box's list all end in show(), which looks the mail up by id because its place in the queue can
 * shift. MailPage and showMail() then fill the page, and the mail is marked as read. A mail that
 * is no longer found closes the reader.
 */
#include "ui/mail/mailContent.h"

#include "dataMgr/mailCenter.h"
#include "player.h"
#include "ui/mail/mailViews.h"
#include "vq/common.h"
#include "vq/datetime.h"
#include "vq/lang.h"

using namespace engine;

UI_mailContent::UI_mailContent(int box, std::int64_t id_) : mailType(box)
{
    openPage("mailContent.json", vq::lang::getStrByID(9001), true);
    onTap("Button_up", [this] { turn(-1); });
    onTap("Button_down", [this] { turn(1); });
    onTap("Button_delete", [this] { remove(); });
    widget("Image_star").setVisible(box == MailCenter::SAVED);
    listen<MSG::MAIL_CHANGED>([this](const MailNews& news) {
        if (news.type == MailNews::LIST && news.box == mailType) show(id);
    });
    show(id_);
}

void UI_mailContent::show(std::int64_t shown)
{
    const auto& queue = player.mailCenter->getMailQueue(mailType);
    const int place = player.mailCenter->indexOf(mailType, shown);
    if (place < 0) return close();
    // A copy, since the page refers to it and to its annex until show() returns.
    const MailInfo mail = queue[static_cast<std::size_t>(place)];
    // Only a different mail scrolls to the top; a refresh of the same one does not.
    if (std::exchange(id, shown) != shown) list("ListView_mail").scrollToTop();
    setEnabled("Button_up", place > 0);
    setEnabled("Button_down", place + 1 < std::ssize(queue));

    const auto [title, subtitle] = vq::common::splitString(mail.title, '|');
    label("Label_title").setText(title);
    label("Label_subtitle").setText(subtitle);
    label("Label_time").setText(vq::datetime::strDate(mail.datetime, "%Y.%m.%d    %H:%M:%S"));
    MailPage page(*this, mail);
    showMail(page);
    player.mailCenter->readMails(mailType, {id});
}

void UI_mailContent::turn(int step)
{
    const auto& queue = player.mailCenter->getMailQueue(mailType);
    const int place = player.mailCenter->indexOf(mailType, id) + step;
    // At place 0 a step of -1 gives -1, and the tap does nothing.
    if (place >= 0 && place < std::ssize(queue)) show(queue[static_cast<std::size_t>(place)].id);
}

void UI_mailContent::remove()
{
    close();
    player.mailCenter->deleteMail(mailType, {id});
}
