/*
 * Answers requests for a window of the kingdom map and finds the nearest field to gather from.
 * Squares are not stored: tiles walks the window, and populate derives what stands in each square
 * from a hash of its coordinates and kingdom, unless the world has a lord there. The same question
 * therefore gets the same answer until the player gathers or the world changes. nearestField and
 * defenderAt go through the map's answer instead of working squares out themselves, so they follow
 * the same rules.
 */
#include "server/kingdoms.h"

#include "obj/cdBox.h"
#include "scene/kingdom/kingdomGrid.h"
#include "server/works.h"

#include <cstdlib>

namespace standIn {
namespace {

constexpr int columns = 256, rows = 1024;

// Unsigned arithmetic wraps at 32 bits, so a square gets the same value in every run; the shifts
// carry high bits down into the low digits, which populate reads first.
std::uint32_t diceAt(int x, int y, std::int64_t kingdom)
{
    std::uint32_t mix = static_cast<std::uint32_t>(x) * 0x9E3779B1u ^ static_cast<std::uint32_t>(y) * 0x85EBCA77u
                        ^ static_cast<std::uint32_t>(kingdom) * 0xC2B2AE3Du;
    mix = (mix ^ mix >> 15) * 0x2C1B3C6Du;
    return mix ^ mix >> 13;
}

}  // namespace

// prison is copied here, so a handler for 12/1 registered later would not reach ownCity.
Kingdoms::Kingdoms(const Surroundings& with) : city(with.city), world(with.world), works(with.works), prison(with.answers.operations[{12, 1}])
{
    with.answers.world[1] = [this](const Record& request) { return tiles(request); };
    with.answers.operations[{6, 12}] = [this](const Record&) { return nearestField(); };
}

std::int64_t kingdomOf(const Record& request, const CityRecord& city)
{
    const std::string path = vq::text(request, "path");
    // A path such as kingdom12/map gives 12, as atoi stops at the first character that is no
    // digit.
    return path.rfind("kingdom", 0) == 0 ? std::atoi(path.c_str() + 7) : vq::num(city.login, "k");
}

bool isFortress(int x, int y)
{
    return x == kingdomGrid::fortress.x && y == kingdomGrid::fortress.y;
}

std::int64_t defenderAt(int x, int y, const World& world, const Answers::Answer& tiles)
{
    if (isFortress(x, y)) return world.fortress.holder;
    const Record there = tiles({{"x", x}, {"y", y}, {"range", 0}});
    return vq::num(vq::at(vq::at(there, "city"), 0), 0);
}

// What stands in the square: its lists are the whole answer.
Record Kingdoms::tiles(const Record& request)
{
    const std::int64_t kingdom = kingdomOf(request, city);
    const auto x = static_cast<int>(vq::num(request, "x")), y = static_cast<int>(vq::num(request, "y"));
    // The cap bounds the work to 121 rows of 121 columns, however much is asked for.
    const auto range = static_cast<int>(std::min<std::int64_t>(vq::num(request, "range"), 60));
    Record reply = {{"city", Record::array()}, {"pool", Record::array()}, {"boss", Record::array()}};
    const int homeX = static_cast<int>(vq::num(city.login, "x")), homeY = static_cast<int>(vq::num(city.login, "y"));
    for (int row = std::max(0, y - range); row <= std::min(rows - 1, y + range); ++row) {
        for (int column = std::max(0, x / 2 - range); column <= std::min(columns - 1, x / 2 + range); ++column) {
            // Odd rows are shifted by one, so x and y are both even or both odd: row 51, column 50
            // is x 101, and x / 2 leads back to column 50.
            const int tileX = 2 * column + row % 2;
            if (kingdom == vq::num(city.login, "k") && tileX == homeX && row == homeY) reply["city"].push_back(ownCity());
            else populate(reply, tileX, row, kingdom);
        }
    }
    return reply;
}

// Two rows of tiles are as high as one column is wide.
Record Kingdoms::nearestField()
{
    constexpr int farthest = 60;
    const std::int64_t x = vq::num(city.login, "x"), y = vq::num(city.login, "y");
    const Record around = tiles({{"x", x}, {"y", y}, {"range", farthest}});
    const auto distance = [=](const Record& field) { return std::abs(vq::num(field, 2) - x) + std::abs(vq::num(field, 3) - y); };
    const Record& fields = around["pool"];
    const auto nearest = std::ranges::min_element(fields, {}, distance);
    if (nearest == fields.end()) return {{"result", 0}, {"x", 0}, {"y", 0}};
    return {{"result", 0}, {"x", nearest->at(2)}, {"y", nearest->at(3)}};
}

Record Kingdoms::ownCity() const
{
    const Record& me = city.login;
    // The columns must keep the order of the city rows in populate, since both kinds go into the
    // same list.
    return {me["id"], me["name"], me["x"], me["y"], prison({})["impri"].size(), me["league"], world.tag(world.player()), me["power"], 310, "1001",
            works.left(CDTYPE::PEACE), vq::num(vq::at(me, "vip"), 3), 0, city.highest(1001), 0, vq::num(me, "title"), vq::num(vq::at(me, "vip"), 0), me["serverID"], 0};
}

// The nearer to the player's city, the more neighbours; right before its walls there is room.
void Kingdoms::populate(Record& reply, int x, int y, std::int64_t kingdom)
{
    constexpr int foodField = 1;
    const bool home = kingdom == vq::num(city.login, "k");
    const auto right = x - vq::num(city.login, "x"), down = y - vq::num(city.login, "y");
    const auto addField = [&](std::int64_t sid, std::int64_t amount) {
        // Only the home kingdom counts what was gathered; a field with nothing left disappears
        // from the map.
        if (home && city.gathered.contains({x, y})) amount -= city.gathered.at({x, y});
        if (amount > 0) reply["pool"].push_back({sid, amount, x, y});
    };
    if (home && ((right == 1 && down == -1) || (right == 30 && down == 40))) return addField(foodField, 24000);
    const auto distance = std::max(std::abs(right), std::abs(down) / 2);
    const std::uint32_t dice = diceAt(x, y, kingdom);
    const Lord* resident = world.at(kingdom, x, y);
    // Near home 26 squares in 100 hold something, elsewhere 9. A resident is shown even where the
    // dice say vacant, but not on closed ground.
    const bool vacant = (home && distance <= 1) || dice % 100 >= (home && distance < 24 ? 26u : 9u);
    if ((vacant && !resident) || !isOpen(x, y)) return;

    // The digits of the dice are used separately: 13907 ends in 07, below 9 and so occupied even
    // far from home; the next digit, 9, means a boss; 13 remains as detail.
    const std::uint32_t kind = dice / 100 % 10, detail = dice / 1000;
    if (kind < 4 || resident) {
        const Lord& lord = resident ? *resident : world.lord(World::settlerAt(kingdom, x, y));
        reply["city"].push_back({lord.id, lord.name, x, y, detail % 7 == 0 ? 2 : 0, lord.league, world.tag(lord), lord.power, lord.kills,
                                 std::to_string(lord.head), detail % 4 == 0 ? 600 : 0, detail % 3 == 0 ? 900 : 0, 0, lord.level,
                                 detail % 11 == 0 ? 45 : 0, lord.title, lord.vip, kingdom, 0});
    } else if (kind < 9) {
        // Detail 27 gives sid 4 with an amount of 15500.
        addField(1 + detail % 6, 2000 + detail % 90 * 500);
    } else {
        const bool elite = detail % 4 == 0;
        const auto rank = detail / 4 % (elite ? 4 : 5);
        // Detail 13 is no elite, and 13 / 4 % 5 = 3 leads to sid 1004 with 73 percent of its full
        // life. The tables must have rows for 1001 to 1005 and 20001 to 20004.
        const std::int64_t sid = (elite ? 20001 : 1001) + rank, strength = elite ? elites->bySid(sid)->maxLife : bosses->bySid(sid)->maxLife;
        reply["boss"].push_back({sid, strength * (60 + detail % 41) / 100, x, y, ""});
    }
}

bool Kingdoms::isOpen(int x, int y)
{
    constexpr int meadows = 7, steppes = 25, tall = 65;
    // Read once, on first use; without the file every square is 1, a meadow.
    if (ground.empty()) ground = engine::readFile("ui/map/data.client").value_or(std::string(columns * rows, 1));
    // A plain char may be signed: byte 200 would turn into -56 and pass for a meadow.
    const int gid = static_cast<unsigned char>(ground[static_cast<std::size_t>(y * columns + x / 2)]);
    const bool fortress = std::abs(x - 255) < 6 && std::abs(y - 511) < 8;
    return !fortress && (gid <= meadows || (gid >= steppes && gid < tall));
}

}  // namespace standIn
