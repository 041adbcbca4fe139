/*
 * Keeps the player's mail in one vector and answers requests to read, save, delete and page
 * through it. deliver() gives a mail the next id and puts it at the end, so ids rise along the
 * vector and the paging in older() and newer() can rely on that. A mail's box is not stored but
 * follows from its origin and its saved flag. Whatever changes the mails ends in tellUnread(),
 * which sets the four counters anew when they differ from the last ones.
 */
#include "server/post.h"

#include "server/samplePost.h"
#include "server/words.h"

#include <algorithm>

namespace standIn {

namespace {
constexpr std::int64_t betweenLetters = 180;
enum { UNKNOWN_PLAYER = 1, GONE = 7, NO_ALLIANCE = 12 };

bool names(const Record& ids, std::int64_t id)      // one, or a list
{
    return ids.is_array() ? std::ranges::count(vq::numbers(ids), id) > 0 : vq::num(ids) == id;
}
}

Post::Post(CityRecord& city_, World& world_, Answers& answers) : city(city_), world(world_)
{
    const auto enter = [&answers](int type, Answers::Answer answer) { answers.operations[{10, type}] = std::move(answer); };
    const auto boxOf = [](const Record& request) { return static_cast<Box>(vq::num(request, "mailtype")); };
    enter(1, [this](const Record& letter) { return write(letter); });
    enter(3, [this](const Record& request) { return change(vq::at(request, "id"), [](Stored& mail) { mail.isRead = true; }); });
    enter(4, [this](const Record& request) { return change(vq::at(request, "id"), [](Stored& mail) { mail.saved = true; }); });
    enter(5, [this](const Record& request) { return older(request); });
    enter(6, [this](const Record& request) { return remove([&](const Stored& mail) { return names(vq::at(request, "id"), mail.id); }); });
    enter(7, [this](const Record& request) { return change(vq::at(request, "id"), [](Stored& mail) { mail.saved = false; }); });
    enter(8, [this](const Record& request) { return newer(request); });
    enter(9, [this](const Record& request) { return film(request); });
    enter(10, [this](const Record&) { return city.stock("league") != 0 ? accept() : refuse(NO_ALLIANCE); });
    enter(11, [this, boxOf](const Record& request) { return remove([&](const Stored& mail) { return mail.box() == boxOf(request); }); });
    answers.operations[{99, 11}] = [this](const Record&) {
        deliver(LETTERS, {.title = Words{"谢谢", "謝謝", "Thank you", "감사합니다"},
                          .content = Words{"来信已收到，我们会尽快处理。", "來信已收到，我們會盡快處理。", "We have your letter and shall look into it.",
                                           "편지를 잘 받았습니다. 살펴보겠습니다."}});
        return accept();
    };
}

// --- what the player does

Record Post::write(const Record& letter)
{
    // The letter is only checked, not stored: the addressee must exist and must not be the player.
    const Lord* addressee = world.find(vq::text(letter, "name"));
    if (!addressee || addressee->id == city.stock("id")) return refuse(UNKNOWN_PLAYER);
    return accept();
}

template <class Change> Record Post::change(const Record& ids, Change change)
{
    bool found = false;
    for (Stored& mail : mails)
        if (names(ids, mail.id)) {
            change(mail);
            found = true;
        }
    if (!found) return refuse(GONE);
    tellUnread();
    return accept();
}

template <class Condition> Record Post::remove(Condition condition)
{
    // Unlike change(), this succeeds when nothing matched, so clearing an empty box is no error.
    if (std::erase_if(mails, condition) > 0) tellUnread();
    return accept();
}

Record Post::film(const Record& request) const
{
    const auto mail = std::ranges::find(mails, vq::num(request, "id"), &Stored::id);
    // Here mailtype is compared with the mail's own type, not with its box as in older() and
    // newer().
    if (mail == mails.end() || mail->mail.film.is_null() || vq::num(request, "mailtype") != mail->mail.type) return refuse(GONE);
    return {{"result", 0}, {"film", mail->mail.film}};
}

// --- what it sends

Record Post::older(const Record& request) const
{
    constexpr std::size_t page = 8;
    const std::int64_t from = vq::num(request, "id");
    Record rows = Record::array();
    // Walks from the newest back; id 0 starts at the newest, another id continues below it.
    for (auto mail = mails.rbegin(); mail != mails.rend(); ++mail) {
        if (mail->box() != vq::num(request, "mailtype") || (from != 0 && mail->id >= from)) continue;
        // Reached only when a ninth mail matches, so a page without len has more behind it. With
        // exactly eight left the loop ends and the reply carries len 8.
        if (rows.size() == page) return {{"result", 0}, {"mail", rows}};
        rows.push_back(row(*mail));
    }
    return {{"result", 0}, {"len", rows.size()}, {"mail", rows}};
}

Record Post::newer(const Record& request) const
{
    Record rows = Record::array();
    for (const Stored& mail : mails)
        if (mail.box() == vq::num(request, "mailtype") && mail.id > vq::num(request, "id")) rows.push_back(row(mail));
    return {{"result", 0}, {"mail", rows}};
}

Record Post::row(const Stored& stored)
{
    const Mail& mail = stored.mail;
    // The state number takes the origin, not the box, so a saved report still shows where it came
    // from: REPORTS is 1, which gives 10 unread and 11 read.
    return {stored.id, mail.type, mail.sendId, mail.sendName, mail.title, mail.content, mail.annex, stored.time,
            10 * stored.origin + (stored.isRead ? 1 : 0), mail.isTemplate ? 1 : 0};
}

void Post::deliver(Box box, Mail mail)
{
    mails.push_back({.id = ++lastID, .time = city.now(), .origin = box, .mail = std::move(mail)});
    tellUnread();
}

Record Post::unread() const
{
    Record counts = {0, 0, 0, 0};
    for (const Stored& mail : mails)
        if (!mail.isRead) counts[mail.box()] = vq::num(counts, mail.box()) + 1;
    return counts;
}

void Post::tellUnread()
{
    if (const Record counts = unread(); counts != city.login["not_Read"]) city.set("not_Read", counts);
}

void Post::pass()
{
    if (nextLetter == 0 || city.now() < nextLetter) return;
    std::vector<Mail> letters = neighboursLetters(world);
    // The list is built anew each time and lettersSent picks the next one. After the last,
    // nextLetter becomes 0 and the letters stop.
    deliver(LETTERS, std::move(letters[lettersSent++]));
    nextLetter = lettersSent < letters.size() ? city.now() + betweenLetters : 0;
}

void Post::furnish()
{
    constexpr std::int64_t hour = 3600, firstLetter = 60;
    std::vector<std::pair<Box, Mail>> samples = sampleMails(world, city.now());
    for (std::size_t i = 0; i < samples.size(); ++i) {
        deliver(samples[i].first, std::move(samples[i].second));
        // deliver() dated the mail now; setting it back keeps the oldest first. Of four samples
        // the first becomes four hours old and the last one hour.
        mails.back().time -= static_cast<std::int64_t>(samples.size() - i) * hour;
        mails.back().isRead = i % 3 == 0;
    }
    // Needed again because the read flags were set after deliver() had counted.
    tellUnread();
    nextLetter = city.now() + firstLetter;
}

}  // namespace standIn
