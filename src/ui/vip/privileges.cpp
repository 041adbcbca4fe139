/*
 * Turns a row of the VIP table into readable lines for the details page, and opens the item
 * windows for the cards and the points. An award that is zero or empty yields no line.
 */
#include "ui/vip/privileges.h"

#include "game.h"
#include "ui/item/commonItem.h"
#include "vq/lang.h"
#include "vq/tables/heroRows.h"
#include "vq/text.h"

#include <map>

using vq::lang::getStrByID;

std::vector<std::string> vipPrivileges(const VipRow& level)
{
    constexpr int texts = 3720, freeSpeedUp = 1, words = 7, all = 19;      // a column's text is texts + its number
    // The map sorts the lines by key, whatever the order in which they are added below; key 0 puts
    // the line for column 19 in front.
    std::map<int, std::string> lines;                                       // by column; the one for all comes first
    if (level.award19 > 0) lines[0] = getStrByID(texts + all);
    // The text gets a sixtieth of the column: 600 is shown as 10.
    if (level.award1 > 0) lines[freeSpeedUp] = vq::format(getStrByID(texts + freeSpeedUp), level.award1 / 60);
    if (!level.award7.empty()) lines[words] = level.award7;
    for (const auto& [column, count] : {std::pair(8, level.award8), {9, level.award9}, {10, level.award10}, {13, level.award13},
                                        {14, level.award14}, {15, level.award15}})
        if (count > 0) lines[column] = vq::format(getStrByID(texts + column), count);
    // Bonuses are stored in hundredths, so 250 is shown as 2.5.
    for (const VipRow::Bonus& bonus : level.bonuses())
        if (bonus.value > 0) lines[bonus.column] = vq::format(getStrByID(texts + bonus.column), static_cast<double>(bonus.value) / 100);

    std::vector<std::string> result;
    for (auto& [column, line] : lines) result.push_back(std::move(line));
    return result;
}

void openVipCards(UI& asking)
{
    asking.addUI(make<UI_commonItem>(20000, getStrByID(3703)));
}

void openVipPoints(UI& asking)
{
    asking.addUI(make<UI_commonItem>(20050, getStrByID(3715)));
}
