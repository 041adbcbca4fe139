/*
 * Holds the timed bonuses in two maps, one by attribute and one by special id, and answers with
 * their sums. Records from login and heartbeats replace both maps through rebuild, whereas addBuff
 * overwrites just the ids it brings. Both ways run through parse, which turns seconds left into an
 * end on the server's clock.
 */
#include "dataMgr/bufManager/bufManager.h"

#include "player.h"
#include "vq/msgCenter.h"

namespace {

std::int64_t sum(const std::vector<Buff>& buffs)
{
    std::int64_t total = 0;
    for (const Buff& buff : buffs) total += buff.addn;
    return total;
}

const std::vector<Buff>& find(const std::map<std::int64_t, std::vector<Buff>>& buffs, std::int64_t id)
{
    // The getters return references, so an id without bonuses gets this shared empty list, which
    // outlives the call.
    static const std::vector<Buff> none;
    const auto found = buffs.find(id);
    return found == buffs.end() ? none : found->second;
}

// Which special bonuses count for an attribute.
const std::multimap<std::int64_t, std::int64_t> specialOfAttribute = {
    {6, 45},
    {41, BufManager::IMPRISON}, {41, BufManager::KILL_ACK},
    {42, BufManager::KILL_DEF},
    {43, BufManager::KILL_LIFE},
    {45, BufManager::KILL_SPEED},
};

}  // namespace

void BufManager::init()
{
    normal.clear();
    special.clear();
}

void BufManager::initData(const Record& reply)
{
    if (vq::has(reply, "buff")) rebuild(vq::at(reply, "buff"));
}

void BufManager::syncData(const Record& heart)
{
    if (!vq::has(heart, "buff")) return;
    rebuild(vq::at(heart, "buff"));
    vq::sendMsg<MSG::BUF_NOTITY>();
}

void BufManager::heartbeat(std::int64_t)
{
    const std::int64_t now = player.getServerTime();
    // At second 100 an end of 99 is dropped and an end of 100 stays. An emptied list keeps its key
    // and sums to 0.
    for (auto& [id, buffs] : normal) std::erase_if(buffs, [now](const Buff& buff) { return buff.endTime < now; });
}

// A row: seconds left, id, value, whole length, factor.
BufManager::Buffs BufManager::parse(const Record& rows)
{
    Buffs buffs;
    if (!rows.is_array()) return buffs;
    for (const Record& row : rows) {
        const std::int64_t id = vq::num(row, 1);
        // Value 5 with factor 100 is stored as 500, and 60 seconds left at server time 1000 as an
        // end of 1060.
        buffs[id].push_back({id, vq::num(row, 2) * vq::num(row, 4), vq::num(row, std::size_t{0}) + player.getServerTime(),
                             vq::num(row, 3)});
    }
    return buffs;
}

void BufManager::rebuild(const Record& buff)
{
    normal = parse(vq::at(buff, std::size_t{0}));
    special = parse(vq::at(buff, 1));
}

void BufManager::addBuff(const Record& buff)
{
    for (auto& [id, buffs] : parse(vq::at(buff, std::size_t{0}))) normal[id] = buffs;
    for (auto& [id, buffs] : parse(vq::at(buff, 1))) special[id] = buffs;
}

std::int64_t BufManager::getAttrAddn(std::int64_t id) const
{
    return sum(getBufByAttrID(id));
}

std::int64_t BufManager::getSpecialAttrAddn(std::int64_t id) const
{
    std::int64_t total = 0;
    const auto [first, last] = specialOfAttribute.equal_range(id);
    // Attribute 41 adds up two special bonuses; an attribute without an entry gets an empty range
    // and so 0.
    for (auto entry = first; entry != last; ++entry) total += getSpAddnBySpID(entry->second);
    return total;
}

std::int64_t BufManager::getSpAddnBySpID(std::int64_t specialID) const
{
    return sum(getSpBufBySpID(specialID));
}

const std::vector<Buff>& BufManager::getBufByAttrID(std::int64_t id) const
{
    return find(normal, id);
}

const std::vector<Buff>& BufManager::getSpBufBySpID(std::int64_t specialID) const
{
    return find(special, specialID);
}
