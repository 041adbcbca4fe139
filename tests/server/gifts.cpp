/*
 * Hands out gifts by the clock, the day and the castle's level, and keeps in the login record
 * which have been taken. begin() must run first to write those entries and start the first online
 * wait; without it, openOnline(), openNovice() and signIn() refuse. Each handler checks whether
 * its gift is due, then adds it to the city and marks it as taken.
 */
#include "server/gifts.h"

#include <algorithm>
#include <ctime>

namespace standIn {

namespace {

constexpr int done = 6;                             // a refusal
constexpr std::int64_t castle = 1001;
constexpr struct { std::int64_t item, seconds; } staying[] = {{22004, 20}, {20002, 60}, {21052, 300}, {22007, 900}};

}  // namespace

Gifts::Gifts(const Surroundings& with) : city(with.city)
{
    auto& answers = with.answers.operations;
    answers[{19, 1}] = [this](const Record&) { return openOnline(); };
    answers[{19, 2}] = [this](const Record&) { return openNovice(); };
    answers[{22, 2}] = [this](const Record&) { return openCastle(); };
    answers[{22, 7}] = [this](const Record&) { return signIn(); };
    answers[{22, 11}] = [this](const Record&) { return useCard(); };
}

// The days before today were all signed, and all but one of the first days' gifts taken.
void Gifts::begin(int daysPlayed, std::int64_t castleGifts, std::int64_t cardDays)
{
    constexpr std::int64_t day = 86400, silver = 22001;
    const std::time_t now = city.now();
    std::tm date{};
    gmtime_r(&now, &date);
    // Day 0 of the next month is the last day of this one; timegm() works it out, also past
    // December.
    std::tm last{.tm_mday = 0, .tm_mon = date.tm_mon + 1, .tm_year = date.tm_year};
    timegm(&last);
    // Only earlier days of this month count: on the 3rd, 5 days played become 2.
    const int played = std::min(daysPlayed, date.tm_mday - 1);
    Record days = Record::array();
    for (int i = played; i > 0; --i) days.push_back(date.tm_mday - i);
    const int firstDay = date.tm_mday - played;
    // On the 10th after 3 days, 7, 8 and 9 are signed and the first week runs from 7 to 13. The
    // taken gifts are bits: 3 days give 7 - 2 = 5, so the gift of day 1, counting from 0, is still
    // open.
    city.login.update({{"sign", {date.tm_mday, last.tm_mday, played, days, firstDay, std::min(firstDay + 6, last.tm_mday)}},
                       {"new7d", {daysPlayed, 0, daysPlayed > 0 ? (1 << daysPlayed) - 1 - 2 : 0}},
                       {"giftC", castleGifts},
                       {"functionswitch", {{"codeoption", 1}, {"monthgifts", 1}}},
                       {"monthcard", 0}, {"monthcardtime", cardDays > 0 ? now + cardDays * day : 0}, {"monthcardgold", 100}, {"monthcardobjid", silver}});
    opened = 0;
    nextOnline = now + staying[0].seconds;
}

void Gifts::addTo(Record& login) const
{
    if (nextOnline != 0) login["onlineGift"] = online();
}

Record Gifts::online() const
{
    if (opened == std::size(staying)) return {0, 0};
    return {staying[opened].item, std::max<std::int64_t>(nextOnline - city.now(), 0)};
}

Record Gifts::openOnline()
{
    if (nextOnline == 0 || opened == std::size(staying) || city.now() < nextOnline) return refuse(NOT_ALLOWED);
    city.changeItem(staying[opened].item, 1);
    // The next wait starts at the opening, not when the gift was due. After the last gift
    // nextOnline stays set and online() gives {0, 0}.
    if (++opened < std::size(staying)) nextOnline = city.now() + staying[opened].seconds;
    return {{"result", 0}, {"onlineGift", online()}};
}

Record Gifts::openNovice()
{
    Record& gifts = city.login["new7d"];
    if (gifts.is_null()) return refuse(NOT_ALLOWED);
    if (vq::num(gifts, 1) != 0) return refuse(done);
    const std::int64_t today = vq::num(gifts, 0);
    const NoviceGiftRow& gift = (*novice)[static_cast<std::size_t>(today)];
    if (gift.sid == -1) city.add("gold", gift.gold);
    else city.changeItem(gift.sid, 1);
    gifts[1] = 1;
    // Sets today's bit: on day 3 a mask of 5 becomes 13.
    gifts[2] = vq::num(gifts, 2) | 1 << today;
    return accept();
}

Record Gifts::openCastle()
{
    const std::int64_t level = vq::num(city.login, "giftC", 21) + 1;
    // One level per call: with gifts taken up to 3 and a castle of 5, calls give 4, then 5, and
    // then refuse.
    if (level > city.highest(castle)) return refuse(NOT_ALLOWED);
    const ItemRow* gift = items->bySid(castles->atLevel(level)->giftSid);
    for (std::size_t i = 0; i < gift->parmeter1.size(); ++i) city.changeItem(gift->parmeter1[i], gift->parmeter2[i]);
    city.login["giftC"] = level;
    return accept();
}

// A row of days that goes on brings one item more.
Record Gifts::signIn()
{
    constexpr std::int64_t boxItem = 20051;
    Record& sign = city.login["sign"];
    if (sign.is_null()) return refuse(NOT_ALLOWED);
    const std::int64_t today = vq::num(sign, 0);
    Record& days = sign[3];
    if (!days.empty() && vq::num(days.back()) == today) return refuse(done);
    days.push_back(today);
    const std::int64_t row = vq::num(sign, 2) + 1, firstWeek = today - vq::num(sign, 4);
    // With a first day of 7, the 10th takes weekly[3]; the 14th is past the end at 13 and takes
    // monthly[13].
    const bool young = firstWeek >= 0 && today <= vq::num(sign, 5);
    const std::int64_t gift = young ? (*weekly)[static_cast<std::size_t>(firstWeek)].sid : (*monthly)[static_cast<std::size_t>(today - 1)].sid;
    sign[2] = row;
    city.changeItem(gift, 1);
    if (row > 1) city.changeItem(boxItem, 1);
    return {{"result", 0}, {"sid", gift}, {"id", row > 1 ? boxItem : 0}};
}

Record Gifts::useCard()
{
    // The time is when the card ends, so a player without a card, at 0, is refused here too.
    if (city.stock("monthcardtime") <= city.now()) return refuse(NOT_ALLOWED);
    if (city.stock("monthcard") != 0) return refuse(done);
    city.login["monthcard"] = 1;
    city.add("gold", city.stock("monthcardgold"));
    city.changeItem(city.stock("monthcardobjid"), 1);
    return accept();
}

}  // namespace standIn
