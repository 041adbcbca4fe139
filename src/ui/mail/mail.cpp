/*
 * Shows the mail boxes as tabs, each with a list of mails that can be ticked, opened, starred,
 * read or deleted. The mails belong to the mail center: taps are passed on to it, and the window
 * redraws when MAIL_CHANGED arrives. The selection holds the ids of the ticked mails and decides
 * whether the panel for writing or the one for operations is visible. Rows stand in the order of
 * the center's queue, so one index fits both.
 */
#include "ui/mail/mail.h"

#include "dataMgr/mailCenter.h"
#include "player.h"
#include "ui/mail/mailContent.h"
#include "ui/mail/writeMail.h"
#include "vq/datetime.h"
#include "vq/lang.h"

using namespace engine;

namespace {

// The lowest box with unread mail wins; with nothing unread, MAIL is opened.
int firstUnreadBox()
{
    for (int box = 1; box <= MailCenter::typeNum; ++box)
        if (player.mailCenter->getUnreadMailNum(box) > 0) return box;
    return MailCenter::MAIL;
}

}  // namespace

UI_mail::UI_mail() : tabs("Button_tab", MailCenter::typeNum, firstUnreadBox())
{
    openPage("mail.json", vq::lang::getStrByID(9001), true);
    // Needed before showBox(), whose rows are clones of these patterns.
    patterns = loadLayout(config.dirUI.root + "mailRows.json");
    onTap("Button_write", [this] { addUI(make<UI_writeMail>()); });

    // Ticks everything unless everything is ticked already: 3 of 5 become 5, while 5 of 5 become
    // none.
    onTap("Button_all", [this] { tickAll(selection.size() < player.mailCenter->getMailQueue(tabs.chosen()).size()); });
    onTap("Button_delete", [this] { player.mailCenter->deleteMail(tabs.chosen(), selection); });
    onTap("Button_read", [this] {
        // The ids go out first, because tickAll(false) empties the selection.
        player.mailCenter->readMails(tabs.chosen(), selection);
        tickAll(false);
    });
    onTap("Button_clear", [this] { player.mailCenter->deleteAllMails(tabs.chosen()); });
    onTap("Image_close", [this] { tickAll(false); });

    for (int box = 1; box <= MailCenter::typeNum; ++box) showUnread(box);
    listen<MSG::MAIL_CHANGED>([this](const MailNews& news) { changed(news); });
    tabs.wire(*root, [this] { showBox(); });
    showBox();
}

void UI_mail::changed(const MailNews& news)
{
    if (news.type == MailNews::UNREAD) showUnread(news.box);
    // Unread counts are kept up for every tab, but rows exist for the chosen box only.
    if (news.box != tabs.chosen()) return;
    if (news.type == MailNews::LIST) rebuild();
    if (news.type == MailNews::READ) fill(*list("ListView_mails").item(news.index), player.mailCenter->getMailQueue(news.box).at(news.index));
}

void UI_mail::showUnread(int box)
{
    const std::int64_t count = player.mailCenter->getUnreadMailNum(box);
    widget("Image_unread" + std::to_string(box)).setVisible(count > 0);
    label("Label_unread" + std::to_string(box)).setText(count);
}

void UI_mail::showBox()
{
    const int box = tabs.chosen();
    list("ListView_mails").scrollToTop();
    rebuild();
    // Mails already at hand are shown first. A request follows if the box was never loaded or is
    // empty.
    if (!player.mailCenter->haveLoaded(box) || player.mailCenter->getMailQueue(box).empty()) player.mailCenter->loadMail(box);
}

void UI_mail::rebuild()
{
    const MailCenter& center = *player.mailCenter;
    const int box = tabs.chosen();
    auto& rows = list("ListView_mails");
    rows.clear();
    for (const MailInfo& mail : center.getMailQueue(box)) rows.append(makeRow(mail));
    const bool complete = center.isLoadFinished(box) && !center.haveNewer(box);
    // The row for more mails appears after a first load, while older or newer ones are still to be
    // fetched. It goes last, so it does not shift the rows of the mails against the queue.
    if (center.haveLoaded(box) && !complete) {
        const Ref<Node> more = patterns->get("Panel_more").clone();
        onTap(more->get("Button_more"), [box] { player.mailCenter->loadMail(box); });
        rows.append(more);
    }
    // Before loading has finished, an empty list does not yet mean an empty box.
    widget("Panel_empty").setVisible(rows.count() == 0 && center.isLoadFinished(box));
    // The new rows start without ticks, so the old selection must go with the old rows.
    selection.clear();
    showOperations();
}

Ref<Node> UI_mail::makeRow(const MailInfo& mail)
{
    const Ref<Node> row = patterns->get("Panel_mail").clone();
    const std::int64_t id = mail.id;
    const int box = tabs.chosen();
    fill(*row, mail);
    // The handlers keep box and id instead of the mail itself, whose place in the queue can change
    // while the row exists.
    onTap(row->get("Image_body"), [this, box, id] { addUI(make<UI_mailContent>(box, id)); });
    row->get<CheckMark>("CheckBox_mail").onChanged([this, id](bool ticked) { tick(id, ticked); });
    onTap(row->get("Image_star"), [box, id] {
        // In the box of saved mails the star takes a mail out; in the others it saves it.
        if (box == MailCenter::SAVED) player.mailCenter->unsaveMail(id);
        else player.mailCenter->saveMail(box, id);
    });
    return row;
}

void UI_mail::fill(Node& row, const MailInfo& mail) const
{
    const auto [title, description] = headingOf(mail);
    row.get<Label>("Label_title").setText(title);
    row.get<Label>("Label_description").setText(description);
    row.get<Label>("Label_date").setText(vq::datetime::strDate(mail.datetime, "%Y.%m.%d"));
    row.get("Button_new").setVisible(!mail.isRead);
    if (tabs.chosen() == MailCenter::SAVED) row.get<Image>("Image_star").setImage(config.dirUI.common + "ui_barrack_starHigh.png");
}

// --- ticked mails

void UI_mail::tick(std::int64_t id, bool ticked)
{
    if (ticked) selection.push_back(id);
    else std::erase(selection, id);
    showOperations();
}

void UI_mail::tickAll(bool ticked)
{
    selection.clear();
    const auto& queue = player.mailCenter->getMailQueue(tabs.chosen());
    for (std::size_t i = 0; i < queue.size(); ++i) {
        if (ticked) selection.push_back(queue[i].id);
        // Relies on setChecked not calling onChanged, which would add each id a second time.
        list("ListView_mails").item(i)->get<CheckMark>("CheckBox_mail").setChecked(ticked);
    }
    showOperations();
}

void UI_mail::showOperations()
{
    widget("Panel_operations").setVisible(!selection.empty());
    widget("Panel_write").setVisible(selection.empty());
    // Each id is in the selection once at most, so equal counts mean that every mail is ticked.
    widget("Image_all").setVisible(selection.size() == player.mailCenter->getMailQueue(tabs.chosen()).size());
}
