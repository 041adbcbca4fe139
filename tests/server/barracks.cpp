/*
 * Answers the training and dismissal orders of channel 5. Training is checked against the army
 * table and handed to works, which calls addSoldiers when the time is over; dismissal calls it
 * straight away. So each change of a soldier count goes through addSoldiers, which keeps the
 * lord's power in step.
 */
#include "server/barracks.h"

#include "obj/cdBox.h"
#include "playerData/orders.h"
#include "server/works.h"

namespace standIn {

const ArmyRow* soldierOf(const CityRecord& city, const Table<ArmyRow>& soldiers, std::int64_t type)
{
    // The last row that fits wins, so the result depends on the order of the table. It is null if
    // the type is unknown or no tier of it is unlocked.
    const ArmyRow* best = nullptr;
    for (const ArmyRow& row : soldiers)
        if (row.type == type && city.learned(row.unlock)) best = &row;
    return best;
}

Barracks::Barracks(const Surroundings& with) : city(with.city), works(with.works)
{
    auto& answers = with.answers.operations;
    answers[{5, 1}] = [this](const Record& operation) { return train(operation, false); };
    answers[{5, 9}] = [this](const Record& operation) { return train(operation, true); };
    answers[{5, 5}] = [this](const Record& operation) { return dismiss(operation); };
}

void Barracks::furnish()
{
    constexpr std::int64_t recruits = 60, seconds = 900;
    // Works gets the type counted from 1, addSoldiers the place counted from 0.
    works.begin(CDTYPE::BRANCH, seconds, {1, recruits}, [this] { addSoldiers(0, recruits); });
}

Record Barracks::train(const Record& operation, bool atOnce)
{
    const std::int64_t type = vq::num(operation, "branch"), number = vq::num(operation, "num");
    const ArmyRow* const row = soldierOf(city, *soldiers, type);
    if (!row || number < 1) return refuse(NOT_ALLOWED);
    // The whole batch is hastened as one sum, not soldier by soldier.
    const std::int64_t seconds = bonuses.timeOf(Bonuses::TRAINING_SPEED, row->cd * number);
    return works.order(CDTYPE::BRANCH, atOnce, costsOf(row->costs, number), seconds, {type, number},
                       [this, type, number] { addSoldiers(static_cast<std::size_t>(type - 1), number); });
}

Record Barracks::dismiss(const Record& operation)
{
    const std::int64_t type = vq::num(operation, "branch"), number = vq::num(operation, "num");
    if (type < 1 || type > 4 || number < 1) return refuse(NOT_ALLOWED);
    const auto place = static_cast<std::size_t>(type - 1);
    const auto count = [&](const char* field) { return vq::num(vq::at(city.login, field), place); };
    // Soldiers counted in the other two fields can't be dismissed: of 100 with 30 and 10 there, at
    // most 60 may go.
    if (count("branch") - count("branchA") - count("branchH") < number) return refuse(NOT_ALLOWED);
    addSoldiers(place, -number);
    return accept();
}

void Barracks::addSoldiers(std::size_t type, std::int64_t number)
{
    Record& count = city.login["branch"][type];
    count = count.get<std::int64_t>() + number;
    // A negative number takes power away again: 10 soldiers dismissed at 3 points each cost 30.
    if (const ArmyRow* row = soldierOf(city, *soldiers, static_cast<std::int64_t>(type) + 1)) city.add("power", number * row->addPoint);
}

}  // namespace standIn
