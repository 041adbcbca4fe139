/*
 * Lets members of an alliance help with each other's countdowns and open the alliance's gifts.
 * Requests and presents hold the state, and the operations registered in the constructor read and
 * change them. The player's own requests stand in the same list as the allies', so the code tells
 * them apart by member id. On each pass the numbers for the badges are counted afresh from both
 * lists.
 */
#include "server/kindnesses.h"

#include "obj/cdBox.h"
#include "server/works.h"

namespace standIn {

namespace {

constexpr int mostHelps = 10;
constexpr std::int64_t reward = 100, mostADay = 10000;

}  // namespace

Kindnesses::Kindnesses(const Surroundings& with) : city(with.city), works(with.works), world(with.world)
{
    auto& answers = with.answers.operations;
    answers[{16, 31}] = [this](const Record& operation) { return ask(operation); };
    answers[{16, 32}] = [this](const Record& operation) { return helpOne(operation); };
    answers[{16, 40}] = [this](const Record&) { return Record{{"result", 0}, {"help", open()}}; };
    answers[{16, 41}] = [this](const Record&) { return helpAll(); };
    answers[{16, 53}] = [this](const Record&) { return Record{{"result", 0}, {"leagueGift", gifts()}}; };
    answers[{16, 54}] = [this](const Record& operation) { return openGift(vq::num(operation, "id")); };
    answers[{16, 60}] = [this](const Record& operation) { return clear(vq::num(operation, "id")); };
}

void Kindnesses::furnishMember()
{
    constexpr std::int64_t hour = 3600, day = 24 * hour;
    // The third request names no subject or level, as healing has none.
    requests = {{world.lord("Bran").id, CDTYPE::BUILD, 1009, 14, 3}, {world.lord("Cecil").id, CDTYPE::RESEARCH, 11103, 3, 7},
                {world.lord("Isolde").id, CDTYPE::REMEDY}};
    // The gifts cover the different cases: two can be opened, one of them for five more minutes
    // only, the third is opened already and the fourth has ended.
    presents = {{1, 1001, city.now() + 20 * hour, "Rowena"}, {2, 1004, city.now() + 5 * 60, "Bran"},
                {3, 1002, city.now() + day, "Rowena", true}, {4, 1003, city.now() - hour, "Wynn"}};
    city.login["leagueCost"] = 850;
    // At 9500 of 10000 the limit of the day is five helps away.
    city.login["dayLeagueCost"] = 9500;
}

void Kindnesses::pass()
{
    // The player's own requests are left out, since nobody can help himself.
    world.waiting.helps = std::ranges::count_if(requests, [this](const Request& each) { return isOpen(each) && each.member != city.stock("id"); });
    world.waiting.gifts = std::ranges::count_if(presents, [this](const Gift& gift) { return !gift.opened && gift.end > city.now(); });
}

// --- help

bool Kindnesses::isOpen(const Request& request) const
{
    // The league is compared at each look, so the request of a member who leaves disappears
    // without being erased.
    return request.hiddenUntil <= city.now() && world.lord(request.member).league == city.stock("league");
}

std::vector<Record> Kindnesses::open()
{
    std::vector<Record> rows;
    if (!world.playersLeague()) return rows;
    // The player's requests go when their work is no longer running; those of the allies don't
    // depend on Works.
    std::erase_if(requests, [this](const Request& each) { return each.member == city.stock("id") && !works.running(each.work); });
    for (const Request& each : requests)
        if (isOpen(each)) rows.push_back({each.member, world.lord(each.member).name, each.work, each.helps, mostHelps, city.now(), each.subject, each.level});
    return rows;
}

Record Kindnesses::ask(const Record& operation)
{
    const int work = static_cast<int>(vq::num(operation, "cd"));
    // For each kind of work the player can have one request at a time.
    const bool asked = std::ranges::any_of(requests, [&](const Request& each) { return each.member == city.stock("id") && each.work == work; });
    if (!world.playersLeague() || asked || !works.running(work)) return refuse(NOT_ALLOWED);
    // The row of the running work has its own layout for each kind: for a building, subject and
    // level are at 1 and 2, for research the subject is at 0.
    const Record running = works.about(work);
    Request request{city.stock("id"), work};
    if (work == CDTYPE::BUILD) {
        request.subject = vq::num(running, 1);
        request.level = vq::num(running, 2);
    } else if (work == CDTYPE::RESEARCH) {
        request.subject = vq::num(running, std::size_t{0});
        // The last two digits of a research subject are its level: 11103 is level 3.
        request.level = request.subject % 100;
    }
    requests.push_back(request);
    return accept();
}

// Callers must have checked that the player has a league, because its funds are raised here
// without a further look.
std::int64_t Kindnesses::help(Request& request)
{
    constexpr std::int64_t pause = 120;
    // After 9 the count goes back to 0. The request is then hidden for two minutes and comes back
    // as if the member asked for the next work.
    request.helps = (request.helps + 1) % mostHelps;
    request.hiddenUntil = city.now() + pause;
    // Near the limit only the rest is paid: at 9950 a help earns 50, and at 10000 nothing. The
    // league's funds get the full reward even then.
    const std::int64_t earned = std::min(reward, mostADay - city.stock("dayLeagueCost"));
    city.add("dayLeagueCost", earned);
    city.add("leagueCost", earned);
    world.playersLeague()->funds += reward;
    return earned;
}

Record Kindnesses::helpOne(const Record& operation)
{
    const auto request = std::ranges::find_if(requests, [&](const Request& each) {
        return each.member == vq::num(operation, "id") && each.work == vq::num(operation, "cd") && isOpen(each);
    });
    // The league is checked before help is called, and the player's own request is refused even
    // though it is open.
    if (!world.playersLeague() || request == requests.end() || request->member == city.stock("id")) return refuse(NOT_ALLOWED);
    help(*request);
    return accept();
}

Record Kindnesses::helpAll()
{
    if (!world.playersLeague()) return refuse(NOT_ALLOWED);
    std::int64_t earned = 0;
    for (Request& each : requests)
        if (isOpen(each) && each.member != city.stock("id")) earned += help(each);
    // The count is the points earned, not the number of helps. The list is built after helping, so
    // the requests just helped are hidden in it.
    return {{"result", 0}, {"count", earned}, {"help", open()}};
}

// --- gifts

Record Kindnesses::gifts() const
{
    Record rows = Record::array();
    // Opened and ended gifts are listed too, until clear removes them; the last value is 1 while a
    // gift is unopened.
    for (const Gift& gift : presents) rows.push_back({gift.id, gift.sid, gift.end, gift.giver, gift.opened ? 0 : 1});
    return rows;
}

Record Kindnesses::openGift(std::int64_t id)
{
    constexpr std::int64_t hourglass = 22003;
    const auto gift = std::ranges::find(presents, id, &Gift::id);
    if (!world.playersLeague() || gift == presents.end() || gift->opened || gift->end < city.now()) return refuse(NOT_ALLOWED);
    gift->opened = true;
    // A sid without a row in the table gives the league no experience, but the player still gets
    // the content.
    if (const UnionGiftRow* kind = kinds->bySid(gift->sid)) world.playersLeague()->giftExp += kind->exp;
    // The sid decides the content: even ones such as 1002 bring 20 gold, odd ones two hourglasses.
    if (gift->sid % 2 == 0) {
        city.add("gold", 20);
        return {{"result", 0}, {"type", 2}, {"num", 20}};
    }
    city.changeItem(hourglass, 2);
    return {{"result", 0}, {"type", 3}, {"sid", hourglass}, {"num", 2}};
}

Record Kindnesses::clear(std::int64_t id)
{
    // Id 0 means the whole list. A gift that can still be opened is kept even when its id is
    // given, and the answer is the same whether or not anything was removed.
    std::erase_if(presents, [&](const Gift& gift) { return (id == 0 || gift.id == id) && (gift.opened || gift.end < city.now()); });
    return accept();
}

}  // namespace standIn
