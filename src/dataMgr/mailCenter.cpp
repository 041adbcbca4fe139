/*
 * Keeps each box's mails and unread count in step with the server. Hearts bring the counts, and a
 * changed count makes a box that was already looked at load its newer mails. The player's actions
 * change the boxes first and are sent afterwards, so a page under way may still show the old
 * state; receive and takeBack use gone, clearings and returning to reconcile the two. Listeners
 * are told last, when the data is in place.
 */
#include "dataMgr/mailCenter.h"

#include "vq/httpCmd.h"
#include "vq/msgCenter.h"

#include <algorithm>
#include <utility>

namespace {

constexpr int mailChannel = 10;
// The values go to the server, so the order matters: SAVE is 4, OLDER 5, DELETE 6, UNSAVE 7 and
// NEWER 8.
enum Operation { READ_MAILS = 3, SAVE, OLDER, DELETE, UNSAVE, NEWER, CLEAR = 11 };

void send(int type, int box, const char* field = nullptr, Record value = {})
{
    Record fields{{"mailtype", box - 1}};
    if (field) fields[field] = std::move(value);
    vq::sendOperation(mailChannel, type, std::move(fields));
}

}  // namespace

// --- what the server tells

void MailCenter::initData(const Record& reply)
{
    const Record& counts = vq::at(reply, "not_Read");
    for (int box = 1; box <= typeNum; ++box) boxOf(box).unreadNum = vq::num(counts, static_cast<std::size_t>(box - 1));
}

void MailCenter::syncData(const Record& heart)
{
    const Record& counts = vq::at(heart, "not_Read");
    if (!counts.is_array()) return;
    for (int number = 1; number <= typeNum; ++number) {
        MailBox& box = boxOf(number);
        // A box the heart leaves out keeps its count and so passes for unchanged.
        const std::int64_t count = vq::num(counts, static_cast<std::size_t>(number - 1), box.unreadNum);
        if (std::exchange(box.unreadNum, count) == count) continue;
        // An empty box that was read to its end has no minId, hence the second test. A box nobody
        // has opened just gets its new count.
        if (box.minId != 0 || box.loadFinished) {
            box.newerFlag = true;
            loadMail(number);
        }
        tell(MailNews::UNREAD, number);
    }
    tell(MailNews::TOTAL);
}

void MailCenter::loadMail(int box)
{
    // The flag falls when the reply comes, so until then further calls ask for newer mail and not
    // for an older page.
    if (boxOf(box).newerFlag) load(box, true);
    else if (!boxOf(box).loadFinished) load(box, false);
}

void MailCenter::load(int number, bool newer)
{
    MailBox& box = boxOf(number);
    const Record fields{{"id", newer ? box.maxId : box.minId}, {"mailtype", number - 1}};
    vq::OneRequest& request = newer ? box.newer : box.older;
    // The number of clearings is remembered as it was when the page was asked for. If
    // deleteAllMails runs meanwhile, say from 0 to 1, the rows of the reply are dropped, but its
    // flags are still set.
    request.send(vq::operation(mailChannel, newer ? NEWER : OLDER, fields), [this, number, newer, before = box.clearings](const Record& reply) {
        MailBox& loaded = boxOf(number);
        if (newer) loaded.newerFlag = false;
        else {
            loaded.loadedFlag = true;
            // The mere presence of the field marks the end of the older mail; its value isn't
            // looked at.
            if (vq::has(reply, "len")) loaded.loadFinished = true;
        }
        if (loaded.clearings == before) receive(number, vq::at(reply, "mail"), newer);
        tell(MailNews::LIST, number);
    });
}

void MailCenter::receive(int number, const Record& rows, bool newer)
{
    MailBox& box = boxOf(number);
    if (rows.is_array())
        for (const Record& row : rows) {
            MailInfo mail(row);
            if (mail.id == 0) continue;
            // Both bounds move before the mail may be skipped, so that deleted mails still carry
            // the paging onward. A newer page leaves minId alone, as it says nothing about how far
            // back the box has loaded.
            if (!newer && (box.minId == 0 || mail.id < box.minId)) box.minId = mail.id;
            box.maxId = std::max(box.maxId, mail.id);
            if (box.gone.contains(mail.id) || find(box, mail.id) != box.queue.end()) continue;
            // Newer rows go on top one by one, so the last of them ends up first. Of an older
            // page, unread mails go before the first read one and read ones to the end: unread 9
            // and read 8 become 9, 6, 8, 5 after unread 6 and read 5.
            const auto place = newer         ? box.queue.begin()
                               : mail.isRead ? box.queue.end()
                                             : std::ranges::find_if(box.queue, &MailInfo::isRead);
            box.queue.insert(place, std::move(mail));
        }
    // The page may have lowered minId far enough for a waiting mail to find its place.
    takeBack(box);
}

// --- what the player does

void MailCenter::deleteMail(int number, const std::vector<std::int64_t>& ids)
{
    MailBox& box = boxOf(number);
    Record deleted = Record::array();
    bool unread = false;
    for (const std::int64_t id : ids) {
        const auto mail = find(box, id);
        if (mail == box.queue.end()) continue;
        // This has to be looked at before the erase, which makes the iterator invalid.
        if (!mail->isRead) {
            --box.unreadNum;
            unread = true;
        }
        box.queue.erase(mail);
        box.gone.insert(id);
        deleted.push_back(id);
    }
    // Ids that aren't in the box were left out; if none remains, neither the server nor a listener
    // hears anything.
    if (deleted.empty()) return;
    send(DELETE, number, "id", std::move(deleted));
    tell(MailNews::UNREAD, number);
    if (unread) tell(MailNews::TOTAL);
    tell(MailNews::LIST, number);
}

void MailCenter::deleteAllMails(int number)
{
    MailBox& box = boxOf(number);
    const bool unread = std::exchange(box.unreadNum, 0) != 0;
    box.queue.clear();
    box.returning.clear();
    // Nothing older is left to ask for. minId and maxId stay, so the next request for newer mail
    // starts after the last one known.
    box.loadFinished = true;
    ++box.clearings;
    send(CLEAR, number);
    tell(MailNews::UNREAD, number);
    if (unread) tell(MailNews::TOTAL);
    tell(MailNews::LIST, number);
}

void MailCenter::saveMail(int number, std::int64_t id)
{
    MailBox &box = boxOf(number), &saved = boxOf(SAVED);
    const auto found = find(box, id);
    if (found == box.queue.end() || number == SAVED) return;
    const bool unread = !found->isRead;
    if (find(saved, id) == saved.queue.end()) saved.queue.insert(saved.queue.begin(), std::move(*found));
    box.queue.erase(found);
    box.gone.insert(id);
    // An earlier unsaveMail may have put the id there, and receive would then refuse the mail in
    // this box.
    saved.gone.erase(id);
    send(SAVE, number, "id", id);
    if (unread) {
        // One box loses what the other gains, so the sum is the same and TOTAL isn't sent.
        --box.unreadNum;
        ++saved.unreadNum;
        tell(MailNews::UNREAD, number);
        tell(MailNews::UNREAD, SAVED);
    }
    tell(MailNews::LIST, number);
    tell(MailNews::LIST, SAVED);
}

void MailCenter::unsaveMail(std::int64_t id)
{
    MailBox& saved = boxOf(SAVED);
    const auto found = find(saved, id);
    if (found == saved.queue.end()) return;
    // A copy, because the erase ends the life of what found points to.
    const MailInfo mail = *found;
    saved.queue.erase(found);
    saved.gone.insert(id);
    send(UNSAVE, mail.mailBoxType, "id", id);

    const int number = mail.mailBoxType;
    // The number comes from the mail itself, and boxOf throws for one outside the boxes. Such a
    // mail just leaves SAVED here.
    const bool known = number >= 1 && number <= typeNum && number != SAVED;
    if (known) {
        MailBox& origin = boxOf(number);
        origin.gone.erase(id);
        origin.returning.push_back(mail);
        takeBack(origin);
        if (!mail.isRead) ++origin.unreadNum;
    }
    if (!mail.isRead) {
        --saved.unreadNum;
        tell(MailNews::UNREAD, SAVED);
        // With a known box the unread mail only moved; otherwise the sum has fallen by one.
        if (known) tell(MailNews::UNREAD, number);
        else tell(MailNews::TOTAL);
    }
    tell(MailNews::LIST, SAVED);
    if (known) tell(MailNews::LIST, number);
}

// A mail that is no longer saved stands among its neighbours again as soon as its box has loaded that far.
void MailCenter::takeBack(MailBox& box)
{
    std::erase_if(box.returning, [&box](const MailInfo& mail) {
        // With minId 50, mail 40 waits: put in now, it would stand above older pages still to
        // come. Once a page has brought minId to 40 or less, or the box is loaded to its end, it
        // goes in.
        if (!box.loadFinished && (box.minId == 0 || mail.id < box.minId)) return false;
        // A page has brought it by itself in the meantime, so it just stops waiting.
        if (find(box, mail.id) != box.queue.end()) return true;
        const auto firstRead = std::ranges::find_if(box.queue, &MailInfo::isRead);
        // The search stays within the unread or the read part, and the mail goes before the first
        // smaller id there: among read mails 9 and 6, mail 7 lands between them.
        const auto from = mail.isRead ? firstRead : box.queue.begin(), to = mail.isRead ? box.queue.end() : firstRead;
        box.queue.insert(std::find_if(from, to, [&mail](const MailInfo& other) { return other.id < mail.id; }), mail);
        return true;
    });
}

void MailCenter::readMails(int number, const std::vector<std::int64_t>& ids)
{
    MailBox& box = boxOf(number);
    Record read = Record::array();
    for (const std::int64_t id : ids) {
        const auto mail = find(box, id);
        // The exchange marks the mail and skips one that was read before, so an id given twice
        // lowers the count once.
        if (mail == box.queue.end() || std::exchange(mail->isRead, true)) continue;
        --box.unreadNum;
        read.push_back(id);
    }
    if (read.empty()) return;
    vq::sendOperation(mailChannel, READ_MAILS, {{"id", read}});
    for (const Record& id : read) tell(MailNews::READ, number, static_cast<std::size_t>(indexOf(number, vq::num(id))));
    tell(MailNews::UNREAD, number);
    tell(MailNews::TOTAL);
}

// --- helpers

MailCenter::Queue::iterator MailCenter::find(MailBox& box, std::int64_t id)
{
    return std::ranges::find(box.queue, id, &MailInfo::id);
}

int MailCenter::indexOf(int box, std::int64_t id) const
{
    const Queue& queue = getMailQueue(box);
    const auto found = std::ranges::find(queue, id, &MailInfo::id);
    return found == queue.end() ? -1 : static_cast<int>(found - queue.begin());
}

std::int64_t MailCenter::getAllUnreadMailNum() const
{
    std::int64_t sum = 0;
    for (const MailBox& box : typeMailBox) sum += box.unreadNum;
    return sum;
}

void MailCenter::tell(MailNews::Type type, int box, std::size_t index) const
{
    // Box 0 stands for all boxes and must not reach getUnreadMailNum, where it would throw. The
    // count is taken at this moment, so callers change it first.
    vq::sendMsg<MSG::MAIL_CHANGED>({type, box, index, box == 0 ? getAllUnreadMailNum() : getUnreadMailNum(box)});
}
