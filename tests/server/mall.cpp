/*
 * Offers one pack for money, along with the bonuses for first purchases. An order (27/2) only
 * returns an order number and a price; the diamonds and items arrive with 27/3, through deliver.
 * Offer and delivery both read inPack and diamonds, so what is shown is what is handed out.
 */
#include "server/mall.h"

#include "server/words.h"

namespace standIn {

namespace {
constexpr std::int64_t pack = 9001, diamonds = 500;
constexpr std::int64_t inPack[][2] = {{22006, 5}, {21053, 2}, {20002, 1}};     // items and counts
constexpr Words chest{"战争宝箱", "戰爭寶箱", "War chest", "전쟁 상자"}, forTheBold{"献给勇者", "獻給勇者", "For the bold", "용감한 자에게"};
}

Mall::Mall(const Surroundings& with) : city(with.city)
{
    auto& answers = with.answers.operations;
    answers[{27, 1}] = [this](const Record&) { return Record{{"result", 0}, {"mall", offers()}}; };
    answers[{27, 2}] = [](const Record& operation) {
        return Record{{"result", vq::num(operation, "sid") == pack ? 0 : NOT_ALLOWED}, {"orderId", 1}, {"price", 0.99}};
    };
    answers[{27, 3}] = [this](const Record& operation) { return deliver(vq::num(operation, "sid")); };
    answers[{31, 1}] = [](const Record&) {
        Record bonuses = Record::array();
        // The tags count up from 0 in the order of the products.
        for (int tag = 0; const auto& [product, gold] : {std::pair("diamonds_500", 500), std::pair("diamonds_1100", 1100)})
            bonuses.push_back({{"productid", product}, {"tagid", tag++}, {"goldfirst", gold}});
        return Record{{"result", 0}, {"payitem", bonuses}};
    };
}

// One entry of each group: always there, daily, once, and for a time.
Record Mall::offers() const
{
    constexpr std::int64_t day = 86400;
    Record sids = Record::array(), counts = Record::array();
    for (const auto& [sid, count] : inPack) {
        sids.push_back(sid);
        counts.push_back(count);
    }
    // The next full day: at 100000 this is 172800, and exactly on a day's boundary a whole day
    // remains.
    const std::int64_t end = (city.now() / day + 1) * day;
    // sids and counts are parallel lists, so the same position in both belongs to one item.
    return {{101}, {{102, 1}}, {103}, {{pack, "pack_bg", "pack_icon", chest, forTheBold, 0, 99, diamonds, end, 1, sids, counts}}};
}

Record Mall::deliver(std::int64_t sid)
{
    if (sid != pack) return refuse(NOT_ALLOWED);
    city.add("gold", diamonds);
    for (const auto& [item, count] : inPack) city.changeItem(item, count);
    return accept();
}

}  // namespace standIn
