#include "server/quests.h"

namespace standIn {

Quests::Quests(const Surroundings& with) : city(with.city)
{
    with.answers.operations[{2, 1}] = [this](const Record& request) { return collectQuest(vq::num(request, "sid")); };
    with.answers.operations[{2, 6}] = [this](const Record& request) { return collectDaily(static_cast<int>(vq::num(request, "task"))); };
}

void Quests::furnish()
{
    constexpr std::int64_t ironMine = 1018, castle = 1019, food = 22004, day = 86400;
    city.login["finish"] = {ironMine};
    city.login["task0"] = {castle};
    // id, quality, seconds, silver, hero experience, contribution, item, [food, wood, rock, mine]; the first is done
    const Record tasks = {{1, 3, 900, 800, 20, 0, food, {500, 500, 0, 0}},
                          {2, 1, 600, 300, 10, 0, 0, {0, 400, 0, 0}},
                          {3, 5, 3600, 2400, 60, 0, food, {0, 0, 900, 300}}};
    city.login["task2"] = {1, 0, tasks, city.now() + day};
    follows = true;
}

void Quests::beginQuest(std::int64_t quest)
{
    levelBefore.reset();
    city.set("task0", quests->bySid(quest) ? Record{quest} : Record::array());
}

void Quests::pass()
{
    constexpr int raise = 1;
    const Record& list = vq::at(city.login, "task0");
    const QuestsRow* quest = !follows || list.empty() ? nullptr : quests->bySid(vq::num(list, 0));
    if (!quest) return;
    const std::int64_t level = city.highest(quest->parameter1);
    if (!levelBefore) levelBefore = level;
    if (quest->showtype == raise ? level <= *levelBefore : level == 0) return;
    Record finished = vq::at(city.login, "finish");
    if (finished.is_null()) finished = Record::array();
    finished.push_back(quest->sid);
    city.set("finish", finished);
    beginQuest(quest->sid + 1);
}

Record Quests::collectQuest(std::int64_t sid)
{
    Record finished = vq::at(city.login, "finish");
    const auto found = std::find(finished.begin(), finished.end(), sid);
    const QuestsRow* quest = quests->bySid(sid);
    if (found == finished.end() || !quest) return refuse(NOT_ALLOWED);
    finished.erase(found);
    city.set("finish", finished);
    for (const std::int64_t each : quest->reward) {
        const RewardsRow* reward = rewards->bySid(each);
        if (!reward) continue;
        for (std::size_t i = 0; i < reward->item.size(); ++i)
            if (reward->item[i] > 0) city.changeItem(reward->item[i], reward->num[i]);
        for (std::size_t i = 0; i < reward->resource.size() && i < 6; ++i)
            if (reward->resource[i] > 0) city.add(std::string(GameData::resType[i]), reward->resource[i]);
        if (reward->resource.size() > 6) city.earn(reward->resource[6], 0);
    }
    return accept();
}

Record Quests::collectDaily(int set)
{
    const std::string field = "task" + std::to_string(set + 1);
    Record tasks = vq::at(city.login, field);
    if (vq::num(tasks, 0) == 0 || vq::num(tasks, 1) != 0) return refuse(NOT_ALLOWED);
    for (std::size_t i = 0; i < tasks[2].size(); ++i) {
        const Record row = tasks[2][i];
        if (vq::num(row, 0) != vq::num(tasks, 0)) continue;
        tasks[2].erase(i);
        city.add("silver", vq::num(row, 3));
        city.earn(vq::num(row, 4), 0);
        if (const std::int64_t item = vq::num(row, 6)) city.changeItem(item, 1);
        for (std::size_t good = 0; good < 4; ++good) city.add(std::string(GameData::resType[good + 2]), vq::num(vq::at(row, 7), good));
        break;
    }
    tasks[0] = 0;
    city.set(field, tasks);
    return accept();
}

}  // namespace standIn
