#include "server/barracks.h"

#include "obj/buildingKind.h"
#include "obj/cdBox.h"
#include "server/works.h"

namespace standIn {

Barracks::Barracks(const Surroundings& with) : city(with.city), works(with.works)
{
    auto& answers = with.answers.operations;
    answers[{5, 1}] = [this](const Record& operation) { return train(operation, false); };
    answers[{5, 9}] = [this](const Record& operation) { return train(operation, true); };
    answers[{5, 5}] = [this](const Record& operation) { return dismiss(operation); };
}

Record Barracks::train(const Record& operation, bool atOnce)
{
    const std::int64_t type = vq::num(operation, "branch"), number = vq::num(operation, "num");
    const ArmyRow* const row = soldier(type);
    if (!row || number < 1) return refuse(NOT_ALLOWED);
    if (!atOnce && works.running(CDTYPE::BRANCH)) return refuse(BUSY);
    std::vector<std::int64_t> costs = row->costs;
    for (std::int64_t& cost : costs) cost *= number;
    const std::int64_t seconds = realTime(row->cd * number);
    if (!(atOnce ? city.payNow(costs, seconds) : city.pay(costs))) return refuse(atOnce ? NO_DIAMONDS : NO_RESOURCES);
    const auto done = [this, type, number] { addSoldiers(static_cast<std::size_t>(type - 1), number); };
    if (atOnce) {
        done();
        return accept();
    }
    works.begin(CDTYPE::BRANCH, seconds, {type, number}, done);
    return {{"result", 0}, {"cd", seconds}};
}

Record Barracks::dismiss(const Record& operation)
{
    const std::int64_t type = vq::num(operation, "branch"), number = vq::num(operation, "num");
    if (type < 1 || type > 4 || number < 1) return refuse(NOT_ALLOWED);
    const auto place = static_cast<std::size_t>(type - 1);
    const auto count = [&](const char* field) { return vq::num(vq::at(city.login, field), place); };
    if (count("branch") - count("branchA") - count("branchH") < number) return refuse(NOT_ALLOWED);
    addSoldiers(place, -number);
    return accept();
}

const ArmyRow* Barracks::soldier(std::int64_t type) const
{
    const ArmyRow* best = nullptr;
    for (const ArmyRow& row : *soldiers) {
        const auto learned = vq::numbers(vq::at(city.login, "ability"));
        if (row.type == type && (row.unlock == -1 || std::ranges::count(learned, row.unlock))) best = &row;
    }
    return best;
}

std::int64_t Barracks::realTime(std::int64_t seconds) const
{
    std::int64_t bonus = 0;                         // percent
    for (const Record& building : vq::at(city.login, "build_out"))
        if (vq::num(building, 0) == buildingKind::villa)
            if (const VillaRow* row = villas->atLevel(vq::num(building, 1))) bonus += row->trainSpeedRate;
    return seconds * 100 / (100 + bonus);
}

void Barracks::addSoldiers(std::size_t type, std::int64_t number)
{
    Record& count = city.login["branch"][type];
    count = count.get<std::int64_t>() + number;
}

}  // namespace standIn
