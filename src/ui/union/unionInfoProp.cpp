/*
 * Puts two tables into one list: the members by power, then the alliance's deeds. The ranking is
 * made at once from what the caller passes, but nothing is drawn before the server has told the
 * deeds.
 */
#include "ui/union/unionInfoProp.h"

#include "ui/common/askWorld.h"
#include "ui/common/tableRows.h"
#include "vq/datetime.h"
#include "vq/lang.h"

#include <algorithm>

using namespace engine;
using vq::lang::getStrByID;

UI_unionInfoProp::UI_unionInfoProp(std::int64_t alliance, const Members& members, std::int64_t kingdom)
{
    openPage("unionInfoProp.json", getStrByID(5415));
    // The members come grouped by rank. They are copied into one vector, which the later reply can
    // use without the caller's data; members of equal power stay in rank order.
    for (const auto& rank : members) ranking.insert(ranking.end(), rank.begin(), rank.end());
    std::ranges::stable_sort(ranking, std::greater{}, &Member::power);
    askWorld(*this, 9, kingdom, {{"id", alliance}}, [this](const Record& reply) { fill(parseUnionDetailInfo(vq::at(reply, "attain"))); });
}

void UI_unionInfoProp::fill(const UnionDetailInfo& deeds)
{
    // The captions are consecutive texts, so the order of `values` matters: kingTime takes 5418,
    // and openGift, at index 15, takes 5433.
    constexpr int firstCaption = 5418;
    const TableRows::Cells values{
        vq::datetime::strTime(deeds.kingTime), deeds.killArmy, deeds.killedArmy, deeds.killArmyRate, deeds.destroyTrap,
        deeds.destroyCity, deeds.battleWin, deeds.battleFail, deeds.winRate, deeds.captureHero, deeds.killHero, deeds.saveHero,
        deeds.killedHero, deeds.helpNum, deeds.helpRate, deeds.openGift};
    TableRows rows(list("ListView_info"));
    rows.setColumns({{.share = 3, .align = Align::left}, {.share = 2, .align = Align::right}});
    rows.title(getStrByID(5416));
    for (const Member& member : ranking) rows.row({member.name, member.power});
    rows.title(getStrByID(5417));
    for (int i = 0; i < std::ssize(values); ++i) rows.row({getStrByID(firstCaption + i), values[static_cast<std::size_t>(i)]});
}
