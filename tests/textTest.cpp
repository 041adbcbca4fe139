/*
 * Checks the text helpers: formatting, UTF-8 conversion and cutting, number abbreviations,
 * countdowns and the choice of language from the device. Most tests are plain calls compared with
 * expected values. Two of them touch global state, the loaded texts and game.services, and put it
 * back at their end so that the tests after them start clean. The language test scripts a phone
 * through the Phone bridge and has to call lang::init() again after each change, because that is
 * where the device is asked.
 */
#include "engine/services.h"
#include "game.h"
#include "vq/common.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/text.h"

#include <cmath>
#include <limits>

using namespace vq;

TEST(Format, FillsWhatIsThereAndNeverFails)
{
    const std::string name = "Ada";
    // 12.25 is exact in binary, so one decimal is a tie, which goes to the even digit: 12.2 and
    // not 12.3.
    EXPECT_EQ(format("%s: %d of %02d, %0.1f%%", name, 3, 7, 12.25), "Ada: 3 of 07, 12.2%");
    EXPECT_EQ(format("%5d|%-5d|%05d|%+d|%x", 42, 42, -42, 42, 255), "   42|42   |-0042|+42|ff");
    EXPECT_EQ(format("%2$s before %1$s", "a", "b"), "b before a");
    EXPECT_EQ(format("%s%d"), "");                                       // missing
    EXPECT_EQ(format("%d", "12"), "12");                                 // a number as text
    EXPECT_EQ(format("%d and %.1f", "many", "few"), "many and few");     // mistyped
    EXPECT_EQ(format("%s %s", 5, 2.5), "5 2.5");
    // 2.9 loses its fraction under %d. NaN has no integer value, so it is written as text.
    EXPECT_EQ(format("%d %d", 2.9, std::nan("")), "2 nan");
    EXPECT_EQ(format("no place", 1, "x"), "no place");                   // extra
    EXPECT_EQ(format("50% more, 5% of it, %", 1), "50% more, 5% of it, %");
    EXPECT_EQ(format("%n%p%*d%", 1), "%n%p%*d%");                        // nothing that writes or reads elsewhere
    // The width is capped, so the result has 200 characters and not a trillion.
    EXPECT_EQ(format("%999999999999d", 1).size(), 200u);
    // Place 99 lies beyond the arguments and gives nothing; 0 is no place at all and stays as
    // written.
    EXPECT_EQ(format("%99$s|%0$s|"), "|%0$s|");
    EXPECT_EQ(format("%.4s", "城堡"), "城");                              // never half a character
    EXPECT_EQ(format("%d", std::numeric_limits<std::int64_t>::min()), "-9223372036854775808");
    EXPECT_EQ(format("%s %d %s %s.", std::vector<Record>{"a", "7", 8, nullptr}), "a 7 8 .");
    EXPECT_EQ(format("%s", std::vector<Record>{Record::array({1})}), "");
}

TEST(TextFunctions, MeasureAndConvert)
{
    const std::string mixed = "a\u00e9\u4e2d";
    EXPECT_EQ(common::utf8_to_unicode(mixed), "\\u0061\\u00e9\\u4e2d");
    EXPECT_EQ(common::unicode_to_utf8("\\u0061\\u00E9\\u4e2d"), mixed);
    EXPECT_EQ(common::unicode_to_utf8("plain \\n \\u12 \\uzzzz"), "plain \\n \\u12 \\uzzzz");
    EXPECT_EQ(common::getStrLength(mixed), 3);
    // Neither the three characters nor the six bytes: the two length functions are not
    // interchangeable.
    EXPECT_EQ(common::utf8_strLen(mixed), 5);
    EXPECT_EQ(common::getStrLength("\U0001F600"), 1);
    EXPECT_EQ(common::getStrLength("\xe4\xb8"), 1);                      // cut short
    EXPECT_EQ(common::strEscape("a&b c/\u4e2d.-_*"), "a%26b+c%2F%E4%B8%AD.-_*");
}

TEST(TextFunctions, WriteBonusesInPercent)
{
    using common::Plus, common::percentText;
    // The number counts hundredths of a percent: 520 / 100 = 5.2. By default a gain gets a plus
    // sign and zero does not.
    EXPECT_EQ(percentText(520), "+5.2%");
    EXPECT_EQ(percentText(1000, Plus::never), "10%");
    EXPECT_EQ(percentText(0), "0%");
    EXPECT_EQ(percentText(0, Plus::always), "+0%");
    EXPECT_EQ(percentText(-25, Plus::always), "-0.25%");
}

TEST(TextFunctions, CutBetweenCharacters)
{
    // The limit counts the Chinese character as two, not as its three bytes: 1 + 1 + 2 = 4 fits
    // into 4, while a limit of 3 leaves "ab".
    EXPECT_EQ(common::utf8_strSub("ab\u4e2d", 3), "ab");
    EXPECT_EQ(common::utf8_strSub("ab\u4e2d", 4), "ab\u4e2d");
    EXPECT_EQ(common::utf8_strSub("\u4e2d", 1), "");
    // Positions count characters from 1 and include both ends. An end past the text is clipped; a
    // start past the text or past the end gives nothing.
    EXPECT_EQ(common::stringSub("a\u4e2d\u6587b", 2, 3), "\u4e2d\u6587");
    EXPECT_EQ(common::stringSub("abc", 2, 9), "bc");
    EXPECT_EQ(common::stringSub("abc", 4, 9), "");
    EXPECT_EQ(common::stringSub("abc", 3, 2), "");
    // omitString appends text 5536, so it has to be loaded first.
    lang::setTexts({{5536, "..."}});
    EXPECT_EQ(common::omitString("abcdefghij", 8), "abcdefgh...");
    EXPECT_EQ(common::omitString("abcdefghij", 10), "abcdefghij");
    lang::setTexts({});
    using Halves = std::pair<std::string, std::string>;
    EXPECT_EQ(common::splitString("a|b|c", '|'), Halves("a", "b|c"));
    EXPECT_EQ(common::splitString("abc", '|'), Halves("abc", ""));
}

TEST(NumberFunctions, FollowTheirRules)
{
    // A unit starts only above its threshold: 1000 and 1000000 still use the smaller form, 1000001
    // is the first in M. One decimal is kept unless it is zero, and negative numbers are not
    // shortened.
    const std::pair<double, const char*> units[] = {
        {1000, "1000"},   {1500, "1.5K"},     {2000, "2K"},       {999999, "1000K"},    {1000000, "1000K"},
        {1000001, "1M"},  {1049999, "1M"},    {1050001, "1.1M"},  {2500000, "2.5M"},    {-5000000, "-5000000"}};
    for (const auto& [number, text] : units) EXPECT_EQ(common::changeNumUnit(number), text);
    EXPECT_EQ(common::changeNumUnit1(100000, 100000), "100000");
    EXPECT_EQ(common::changeNumUnit1(100001, 100000), "100K");

    // Halves go up, towards positive infinity, so -2.5 gives -2 where std::round would give -3.
    EXPECT_EQ(common::round(2.5), 3);
    EXPECT_EQ(common::round(-2.5), -2);
    EXPECT_EQ(common::round(-2.6), -3);
    EXPECT_TRUE(common::band(5, 4));
    EXPECT_FALSE(common::band(5, 2));
    // In two's complement -1 shares bit 0 with 1, yet a negative operand has to give false.
    EXPECT_FALSE(common::band(-1, 1));
    EXPECT_NEAR(common::rotateAngle(0, 1), -90, 1e-9);
    EXPECT_NEAR(common::rotateAngle(0, -2), 90, 1e-9);
    EXPECT_NEAR(common::rotateAngle(-1, 0), 180, 1e-9);
    EXPECT_TRUE(std::isfinite(common::rotateAngle(0, 0)));
    EXPECT_FALSE(common::getMinNumber(std::vector<int>{}));
    // The pair holds the value and its index from 0; among equals the first wins, here index 1.
    EXPECT_EQ(common::getMinNumber(std::vector{3, 1, 1}), std::pair(1, std::size_t{1}));
    EXPECT_EQ(common::getMaxNumber(std::vector{3, 1, 4}), std::pair(4, std::size_t{2}));
}

TEST(Time, WritesCountdowns)
{
    // 90061 = 86400 + 3600 + 60 + 1. Fractions of a second are dropped. The brief form shows days
    // alone once there is one, and stops at zero where the full form runs on to -1.
    const std::tuple<double, const char*, const char*> cases[] = {
        {90061, "1d 01:01:01", "1d"}, {86399.9, "23:59:59", "23:59:59"}, {172800, "2d 00:00:00", "2d"},
        {3600, "01:00:00", "01:00:00"}, {60, "01:00", "01:00"}, {59, "00:59", "00:59"}, {-1, "00:-1", "00:00"}};
    for (const auto& [seconds, full, brief] : cases) {
        EXPECT_EQ(datetime::strTime(seconds), full);
        EXPECT_EQ(datetime::strTime1(seconds), brief);
    }
    EXPECT_EQ(datetime::strTimeAgo(0), "1秒以前");
    EXPECT_EQ(datetime::strTimeAgo(7300), "2小时以前");
}

namespace {

// A phone whose device language is scripted; it keeps the push tags that it is given.
struct Phone : engine::NativeBridge {
    std::string language, country;
    std::vector<std::string> tags;

    Result call(const std::string&, const std::string& method, const std::vector<std::string>& arguments,
                const std::string&) override
    {
        if (method == "setPushTag") tags.push_back(arguments.at(0));
        // An empty string makes the first value false, as if the phone had no answer.
        if (method == "getLocalLanguage") return {!language.empty(), language};
        if (method == "getLocalCountry") return {!country.empty(), country};
        return {};
    }
    bool setCallback(const std::string&, const std::string&, Callback) override { return false; }
};

}  // namespace

TEST(Language, FollowsTheDeviceUntilChosen)
{
    game.services = {};
    lang::init();
    EXPECT_EQ(lang::getCurrentLangID(), lang::Chinese);                  // no phone

    // The country matters only for Chinese here. An unlisted language such as German falls back to
    // 3, no answer at all to 1.
    const std::tuple<const char*, const char*, int> devices[] = {
        {"zh", "CN", 1}, {"zh", "TW", 2}, {"zh", "", 1}, {"ko", "KR", 4}, {"vi", "VN", 5}, {"th", "", 6}, {"de", "DE", 3}, {"", "", 1}};
    auto phone = std::make_unique<Phone>();
    // The phone moves into game.services, which owns it from then on; this reference is valid
    // until the services are reset below.
    Phone& device = *phone;
    game.services.bridge = std::move(phone);
    for (const auto& [language, country, id] : devices) {
        device.language = language;
        device.country = country;
        lang::init();
        EXPECT_EQ(lang::getCurrentLangID(), id) << language << country;
    }
    EXPECT_EQ(lang::fileOf(6), "data/lang/English.tab");
    EXPECT_EQ(lang::fileOf(4), "data/lang/Korean.tab");
    game.services = {};
    lang::init();
}
