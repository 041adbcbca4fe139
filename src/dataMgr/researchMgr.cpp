/*
 * Keeps the sids of the learned research and works out levels and attribute bonuses from them and
 * the research table. The login reply replaces the whole list, while addResearch, which syncData
 * uses too, changes one entry at a time. A sid whose time is up waits in `due` until the list
 * holds its level or a higher one.
 */
#include "dataMgr/researchMgr.h"

#include "game.h"
#include "obj/cdBox.h"
#include "player.h"
#include "vq/tables/armyRows.h"

#include <algorithm>

void ResearchMgr::initData(const Record& reply)
{
    if (vq::has(reply, "ability")) learned = vq::numbers(vq::at(reply, "ability"));
}

void ResearchMgr::syncData(const Record& heart)
{
    const std::int64_t sid = vq::num(vq::at(heart, "abilitychange"), 0);
    if (sid <= 0) return;
    addResearch(sid);
    const CdInfo& running = player.cdBox->getCDInfo(CDTYPE::RESEARCH);
    // A countdown for another sid runs on.
    if (running.cd > 0 && running.sid == sid) player.cdBox->setCD(CDTYPE::RESEARCH, 0);     // it was paid for meanwhile
}

int ResearchMgr::getResearchLv(std::int64_t id) const
{
    // Sid 1203 is id 12 at level 3: 1203 / 100 = 12 and 1203 % 100 = 3.
    const auto found = std::ranges::find_if(learned, [=](std::int64_t sid) { return sid / levels == id; });
    return found == learned.end() ? 0 : static_cast<int>(*found % levels);
}

const ResearchRow* ResearchMgr::getResearchCurLvInfo(std::int64_t id) const
{
    return game.data.research.bySid(id * levels + std::max(getResearchLv(id), 1));
}

const ResearchRow* ResearchMgr::getResearchNextLvInfo(std::int64_t id) const
{
    return game.data.research.bySid(id * levels + getResearchLv(id) + 1);
}

int ResearchMgr::getResearchMaxLv(std::int64_t id) const
{
    int highest = 0;
    for (const ResearchRow& row : game.data.research) {
        if (row.sid / levels == id) highest = std::max(highest, row.level);
    }
    return highest;
}

bool ResearchMgr::isTechResearch(std::int64_t sid) const
{
    const int level = getResearchLv(sid / levels);
    return level > 0 && level >= sid % levels;
}

void ResearchMgr::addResearch(std::int64_t sid)
{
    // The old level has to go first: getResearchLv stops at the first match, and getAttrAddn would
    // add the values of both levels.
    std::erase_if(learned, [=](std::int64_t old) { return old / levels == sid / levels; });
    learned.push_back(sid);
    if (isTechResearch(due)) due = 0;
}

void ResearchMgr::timeIsUp(std::int64_t sid)
{
    if (!isTechResearch(sid)) due = sid;
}

std::int64_t ResearchMgr::getAttrAddn(std::int64_t attribute) const
{
    std::int64_t total = 0;
    for (const std::int64_t sid : learned) {
        const ResearchRow* row = game.data.research.bySid(sid);
        if (!row) continue;
        if (row->type1 == attribute) total += row->value1;
        if (row->type2 == attribute) total += row->value2;
    }
    return total;
}
