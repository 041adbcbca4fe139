/*
 * Resets the player's record to a first day and keeps the save point of the tutorial. save
 * compares the old and the new point as rows of the guide table and gives the gifts that lie
 * between them.
 */
#include "server/newcomer.h"

#include <algorithm>

namespace standIn {

Newcomer::Newcomer(const Surroundings& with) : city(with.city)
{
    with.answers.operations[{20, 1}] = [this](const Record& operation) { return save(vq::num(operation, "sid")); };
}

void Newcomer::welcome()
{
    const Record none = Record::array();
    // update replaces the listed keys only; everything else in the login data stays.
    city.login.update({{"setName", 1}, {"nAward", 0}, {"guide", 0}, {"lv", 1}, {"exp", 0}, {"power", 0},
                       {"gold", 0}, {"silver", 0}, {"food", 8000}, {"wood", 6000}, {"rock", 2000}, {"mine", 2000},
                       {"items", {22006, 1}}, {"ability", none}, {"task0", {1001}}, {"finish", none},
                       {"build_in", {{1018, 1, 1}, {1001, 1, 2}, {1019, 1, 3}, {1020, 1, 4}, {1021, 1, 5}, {1022, 1, 6}}},
                       {"build_out", none}, {"branch", {0, 0, 0, 0}}, {"branchH", {0, 0, 0, 0}}});
}

std::size_t Newcomer::rowOf(std::int64_t step) const
{
    const auto found = std::ranges::find(*guide, step, &GuideRow::step);
    // Returns the row after the step, or 0 for the start and for unknown steps, which is how save
    // recognises the latter.
    return step == 0 || found == guide->end() ? 0 : static_cast<std::size_t>(found - guide->begin()) + 1;
}

// The gifts that were shown since the last save point are his.
Record Newcomer::save(std::int64_t step)
{
    constexpr std::int64_t chest = 24001;
    if (step != 0 && rowOf(step) == 0) return refuse(NOT_ALLOWED);
    // From a save in row 2 to one in row 5, rows 3 to 5 are passed. Saving the same step again, or
    // an earlier one, passes none.
    for (std::size_t row = rowOf(city.stock("guide")); row < rowOf(step); ++row) {
        const int passed = (*guide)[row].step;
        if (passed == 1000 || passed == 8002) city.changeItem(chest, 1);
    }
    city.login["guide"] = step;
    return accept();
}

}  // namespace standIn
