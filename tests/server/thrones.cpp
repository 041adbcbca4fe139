/*
 * Answers questions about the battle for a kingdom's throne and lets the player hand out titles.
 * The constructor seats the first holder and registers the answers, so World must know its lords
 * by then. battleOf() derives the times for all kingdoms from one start kept in World, and grant()
 * adds to the same list of titles that battleOf() shows for the player's own kingdom.
 */
#include "server/thrones.h"

#include "server/kingdoms.h"
#include "server/words.h"

#include <algorithm>

namespace standIn {

Thrones::Thrones(const Surroundings& with) : city(with.city), world(with.world)
{
    // lord() throws for a name that nobody bears, so Gorm and Ulf have to stay in World's table.
    // The row made here also makes Gorm's title count as taken in grant().
    const Lord& bearer = world.lord("Gorm");
    granted.push_back({bearer.title, bearer.id, bearer.name});
    world.fortress.holder = world.lord("Ulf").id;
    auto& answers = with.answers.operations;
    answers[{24, 1}] = [this](const Record&) { return battleOf(vq::num(city.login, "serverID")); };
    answers[{24, 2}] = [this](const Record& operation) { return grant(operation); };
    with.answers.world[11] = [this](const Record& request) { return battleOf(kingdomOf(request, city)); };
}

Record Thrones::battleOf(std::int64_t kingdom)
{
    constexpr std::int64_t soon = 90, day = 86400;
    Fortress& fortress = world.fortress;
    // Set only once, by the first question: asked at 1000, the battle starts at 1090, and later
    // questions get the same time.
    if (fortress.start == 0) {
        fortress.start = city.now() + soon;
        fortress.since = fortress.start - day;
    }
    const std::int64_t start = fortress.start, end = start + Fortress::duration;
    const Record& me = city.login;
    const Record none = Record::array();
    if (kingdom == vq::num(me, "serverID")) {
        const Lord holder = fortress.holder != 0 ? world.lord(fortress.holder) : Lord();
        return {{"result", 0}, {"king", {start, end, kingRow(world.player()), {holder.name, world.tag(holder)}, holder.id, granted,
                                         fortress.since, holder.league}}};
    }
    // An even kingdom gets times one day earlier and no row of a king. The player's own was
    // answered above, whatever its number.
    if (kingdom % 2 == 0) return {{"result", 0}, {"king", {start - day, end - day}}};
    const Lord& bearer = world.lord("Ulf");
    return {{"result", 0}, {"king", {start, end, kingRow(world.lord("Rolf")), none, 0, {{3002, bearer.id, bearer.name}}, 0, 0}}};
}

Record Thrones::kingRow(const Lord& king) const
{
    return {king.league, world.tag(king), king.id, king.name, king.x, king.y, std::to_string(king.head),
            king.sign == "" ? Record(Words{"国王万岁！", "國王萬歲！", "Long live the king!", "국왕 만세!"}) : king.sign, king.level};
}

Record Thrones::grant(const Record& operation)
{
    enum Refusal { TAKEN = 6, NO_TITLE = 7, NOBODY = 14 };
    constexpr std::int64_t kingsOwn = 3001;
    const std::int64_t title = vq::num(operation, "sid");
    const std::string name = vq::text(operation, "name");
    if (title == kingsOwn || !titles->bySid(title)) return refuse(NO_TITLE);
    // Every check stands before the first change, so a refused order leaves both the list and
    // World as they were.
    if (std::ranges::any_of(granted, [&](const Record& row) { return vq::num(row, 0) == title; })) return refuse(TAKEN);
    const Lord* lord = world.find(name);
    if (!lord) return refuse(NOBODY);
    granted.push_back({title, lord->id, name});
    world.setTitle(lord->id, title);
    return {{"result", 0}, {"id", lord->id}};
}

}  // namespace standIn
