#include "server/items.h"

#include "obj/cdBox.h"
#include "server/works.h"

namespace standIn {

Items::Items(const Surroundings& with) : city(with.city), works(with.works)
{
    with.answers.operations[{13, 1}] = [this](const Record& operation) { return buy(operation); };
    with.answers.operations[{14, 1}] = [this](const Record& operation) { return use(operation); };
}

Record Items::use(const Record& operation)
{
    const ItemRow* item = items->bySid(vq::num(operation, "sid"));
    const std::int64_t gold = vq::num(operation, "gold");
    if (!item || (gold == 0 && city.owned(item->sid) < 1)) return refuse(NO_ITEM);
    if (!city.payGold(gold)) return refuse(NO_DIAMONDS);
    if (gold == 0) city.changeItem(item->sid, -1);

    constexpr int resourceStyle = 1, speedUp = 2;
    Record reply = accept();
    const std::int64_t amount = item->parmeter2.empty() ? 0 : item->parmeter2.front();
    const std::int64_t resource = item->parmeter1.empty() ? -1 : item->parmeter1.front();
    if (item->funStyle == resourceStyle && resource >= 0 && resource < 6) {
        city.add(std::string(GameData::resType[static_cast<std::size_t>(resource)]), amount);
    } else if (const int kind = static_cast<int>(vq::num(operation, "param", CDTYPE::BUILD));
               item->funStyle == speedUp && works.running(kind)) {
        works.hurry(kind, amount);
        reply["cd"] = works.left(kind);
    }
    return reply;
}

Record Items::buy(const Record& operation)
{
    if (!city.payGold(vq::num(operation, "price"))) return refuse(NO_DIAMONDS);
    city.changeItem(vq::num(operation, "sid"), 1);
    return accept();
}

}  // namespace standIn
