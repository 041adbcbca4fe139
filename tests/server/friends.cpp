/*
 * Keeps three lists in the city's login record, friends, received and sent invitations, and moves
 * rows between them. Handlers check first, then remove() takes a row out and it is stored
 * elsewhere or dropped. changes() is the poll that lets other lords act, but only after furnish()
 * has set `lively`; before that, sent invitations stay open.
 */
#include "server/friends.h"

#include <algorithm>

namespace standIn {

namespace {

constexpr std::size_t mostFriends = 100;

// Positions within a row; row() must fill them in the same order.
enum Place : std::size_t { ID, NAME, ICON, UNION, ONLINE, TIME };

}  // namespace

Friends::Friends(const Surroundings& with) : city(with.city), world(with.world)
{
    for (const char* list : {"friend", "fRecvInvites", "fSentInvites"}) city.login[list] = Record::array();
    auto& answers = with.answers.operations;
    answers[{18, 1}] = [this](const Record&) { return changes(); };
    answers[{18, 2}] = [this](const Record& asked) { return invite(vq::text(asked, "name")); };
    answers[{18, 3}] = [this](const Record& asked) {
        // A full list is refused before remove(), so the invitation is still there for a later
        // try.
        if (city.login["friend"].size() >= mostFriends) return refuse(11);
        const Record friendly = remove("fRecvInvites", vq::num(asked, "id"));
        if (friendly.is_null()) return refuse(7);
        city.login["friend"].push_back(friendly);
        return Record{{"result", 0}, {"id", vq::num(asked, "id")}};
    };
    for (const auto& [type, list] : {std::pair(4, "fRecvInvites"), {5, "friend"}})
        answers[{18, type}] = [this, list](const Record& asked) {
            return remove(list, vq::num(asked, "id")).is_null() ? refuse(7) : Record{{"result", 0}, {"id", vq::num(asked, "id")}};
        };
}

Record Friends::row(std::int64_t id, std::int64_t time)
{
    const Lord& lord = world.lord(id);
    return {id, lord.name, std::to_string(lord.head), world.tag(lord), id % 3 != 0, time};
}

void Friends::furnish()
{
    lively = true;
    for (const std::int64_t id : {20001, 20002, 20004, 30003, 30006}) city.login["friend"].push_back(row(id, city.now()));
    for (const std::int64_t id : {30005, 30008}) city.login["fRecvInvites"].push_back(row(id, city.now() - 3600));
    city.login["fSentInvites"].push_back(row(30007, city.now() - 60));
}

Record Friends::remove(const char* list, std::int64_t id)
{
    Record& rows = city.login[list];
    const auto found = std::ranges::find(rows, id, [](const Record& each) { return vq::num(each, ID); });
    if (found == rows.end()) return nullptr;
    // Copied before the erase, which leaves `found` invalid.
    Record row = *found;
    rows.erase(found);
    return row;
}

// What the client doesn't know yet: friends come and go, and invitations are accepted.
Record Friends::changes()
{
    if (!lively) return accept();
    constexpr std::int64_t visit = 45, thinks = 90;
    Record turned = Record::array(), befriended = Record::array(), answered = Record::array();
    for (Record& each : city.login["friend"]) {
        // With the number of the 45-second slot in the sum, a friend is online for two slots out
        // of three, and the id shifts when he is away. The exchange stores the new state, so only
        // a change is reported.
        const bool online = (city.now() / visit + vq::num(each, ID)) % 3 != 0;
        if (std::exchange(each[ONLINE], online) != online) turned.push_back(each[ID]);
    }
    // Loops over a copy because remove() erases from the list itself. The invitation from
    // furnish() is 60 seconds old, so it is accepted at the first poll 30 seconds or more later.
    for (const Record& each : Record(city.login["fSentInvites"])) {
        if (vq::num(each, TIME) + thinks > city.now()) continue;
        befriended.push_back(each);
        answered.push_back(each[ID]);
        city.login["friend"].push_back(remove("fSentInvites", vq::num(each, ID)));
    }
    const Record none = Record::array();
    return {{"result", 0}, {"friend", {turned, befriended, none, none, none, none, answered}}};
}

Record Friends::invite(const std::string& name)
{
    const Lord* lord = world.find(name);
    // An unknown name and the player's own get the same refusal.
    if (!lord || lord->id == city.stock("id")) return refuse(14);
    if (city.login["friend"].size() >= mostFriends) return refuse(11);
    const Record invited = row(lord->id, city.now());
    for (const char* list : {"friend", "fSentInvites"})
        for (const Record& each : city.login[list])
            if (each[ID] == invited[ID]) return refuse(6);
    city.login["fSentInvites"].push_back(invited);
    return {{"result", 0}, {"fSentInvites", {invited}}};
}

}  // namespace standIn
