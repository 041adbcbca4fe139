/*
 * Keeps the state of the daily sign-in and picks the gifts that belong to it. Login and heartbeat
 * both replace the state through initData, and signIn carries it forward in between. Today is
 * tracked by `signedToday`, because signIn does not extend the list of signed days.
 */
#include "dataMgr/signinMgr.h"

#include "game.h"
#include "vq/tables/allianceRows.h"

#include <algorithm>

void SigninMgr::init()
{
    data = {};
    signedToday = false;
}

void SigninMgr::initData(const Record& reply)
{
    const Record& sign = vq::at(reply, "sign");
    // A record without "sign" leaves everything as it is.
    if (sign.is_null()) return;
    const auto number = [&sign](std::size_t place) { return static_cast<int>(vq::num(sign, place)); };
    data = {.day = number(0), .max = number(1), .signinDay = number(2), .signinInfo = {}, .startTime = number(4), .endTime = number(5)};
    if (const Record& days = vq::at(sign, 3); days.is_array())
        for (const Record& day : days) data.signinInfo.push_back(static_cast<int>(vq::num(day)));
    signedToday = !data.signinInfo.empty() && data.signinInfo.back() == data.day;
}

bool SigninMgr::signedOn(int day) const
{
    return day == data.day ? signedToday : std::ranges::find(data.signinInfo, day) != data.signinInfo.end();
}

std::int64_t SigninMgr::giftOf(int day) const
{
    constexpr int week = 7;
    const auto nth = [](const Table<DailyRow>& gifts, int n) {
        return n >= 1 && n <= static_cast<int>(gifts.size()) ? gifts[static_cast<std::size_t>(n - 1)].sid : 0;
    };
    // With endTime 3, day 2 gets place 2 + 7 - 3 = 6; with startTime 10, day 12 gets 12 - 10 + 1 =
    // 3. A place without a gift falls back to the month's table.
    if (isFirstWeek(day)) {
        // A week that began last month ends with its last gifts.
        const int place = day < week ? day + week - data.endTime : day - data.startTime + 1;
        if (const std::int64_t gift = nth(game.data.daily_s, place)) return gift;
    }
    return nth(game.data.daily, day);
}

int SigninMgr::currentBox() const
{
    // After three days in a row the box is 3. signIn raises signinDay to 4, and 4 - 1 keeps it at
    // 3.
    return std::clamp<int>(signedToday ? data.signinDay - 1 : data.signinDay, 0, boxes);
}

void SigninMgr::signIn()
{
    ++data.signinDay;
    signedToday = true;
}
