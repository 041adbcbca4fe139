/*
 * Carries the server's reply to a used item over into the player's data. itemUsedFunc chooses the
 * change by the item's effect, in some cases also by its block of 50 sids, and then adds a buff if
 * the reply has one. The other functions sort items into blocks, turn down a bag extension at the
 * maximum size, or tell whether an item is on sale.
 */
#include "playerData/itemUsedFunc.h"

#include "dataMgr/bufManager/bufManager.h"
#include "dataMgr/equipBag.h"
#include "dataMgr/serverMgr.h"
#include "dataMgr/vipStatus.h"
#include "game.h"
#include "obj/cdBox.h"
#include "player.h"
#include "vq/tables/itemRows.h"

namespace {

constexpr std::int64_t vipCards = 20000, largerBags = 20550, states = 23000;    // blocks

void grant(const ItemRow& item, const Record& reply)
{
    constexpr std::int64_t vipPoints = 8;
    // An item without parameters gets -1, which neither branch below accepts.
    const std::int64_t resource = item.parmeter1.empty() ? -1 : item.parmeter1.front();
    // VIP points take their amount from the reply, resources from the item's row. The same 8
    // bounds the index into resType.
    if (resource == vipPoints) player.vipStatus->addPoints(vq::num(vq::at(reply, "res"), 1));
    else if (resource >= 0 && resource < vipPoints && !item.parmeter2.empty())
        player.addResource(std::string(GameData::resType[static_cast<std::size_t>(resource)]), item.parmeter2.front());
}

void moveCity(const Record& reply)
{
    if (!vq::has(reply, "x") || !vq::has(reply, "y")) return;
    player.serverMgr->moveCity(static_cast<int>(vq::num(reply, "x")), static_cast<int>(vq::num(reply, "y")),
                               vq::num(reply, "k"), true, true);
}

void startState(int countdown, const Record& cd)
{
    // Anything but an array of two or more values leaves the countdown as it was.
    if (cd.is_array() && cd.size() >= 2) player.cdBox->setCD(countdown, vq::num(cd, 0), vq::num(cd, 1));
}

}  // namespace

ItemRefusal itemRefusal(const ItemRow& item)
{
    const bool full = itemBlock(item.sid) == largerBags && player.equipBag->getSize() >= EquipBag::getMaxSize();
    return full ? ItemRefusal{3402, 3403} : ItemRefusal{};
}

void itemUsedFunc(const ItemRow& item, const Record& reply)
{
    const Record& cd = vq::at(reply, "cd");
    const std::int64_t block = itemBlock(item.sid);
    switch (static_cast<ItemEffect>(item.funStyle)) {
    case ItemEffect::RESOURCE: grant(item, reply); break;
    case ItemEffect::BOX: takeItems(vq::at(reply, "items")); break;
    case ItemEffect::TELEPORT: moveCity(reply); break;
    case ItemEffect::MARCH_SPEED_UP: break;
    case ItemEffect::PEACE:
        // The effect alone is not enough: only sids 23000 to 23049 start the countdown.
        if (block == states) startState(CDTYPE::PEACE, cd);
        break;
    case ItemEffect::FORBID_VIEW:
        if (block == states) startState(CDTYPE::FORBIDVIEW, cd);
        break;
    default:
        // Here `cd` is read as a single number, not as a pair as for the states.
        if (block == vipCards && !cd.is_null()) player.vipStatus->setCD(vq::num(cd));
        if (block == largerBags) player.equipBag->extendSize(4);
    }
    // Follows every effect, so the cases above must break and not return.
    if (vq::has(reply, "buff")) player.bufManager->addBuff(vq::at(reply, "buff"));
}

void takeItems(const Record& items)
{
    const std::vector<std::int64_t> values = vq::numbers(items);
    // The list is flat, two values to an item; an odd one at the end is ignored.
    for (std::size_t i = 0; i + 1 < values.size(); i += 2) player.addItem(values[i], values[i + 1]);
}

std::int64_t itemBlock(std::int64_t sid)
{
    constexpr std::int64_t size = 50;
    // Rounds down to a multiple of 50: 20573 - 23 = 20550. Block constants must be such multiples
    // to match.
    return sid - sid % size;
}

bool itemCanSold(std::int64_t sid)
{
    return game.data.shopID.find([&](const ShopIDRow& row) { return row.normalSid == sid; }) != nullptr;
}

bool itemCanShow(std::int64_t sid)
{
    return player.getItemNum(sid) > 0 || itemCanSold(sid);
}
