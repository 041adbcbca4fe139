/*
 * Lists the guests that the World keeps for 16/38 and takes one of them out for 16/52, while the
 * furnish methods supply a building and two guests.
 */
#include "server/garrison.h"

namespace standIn {

Garrison::Garrison(const Surroundings& with) : city(with.city), world(with.world)
{
    auto& answers = with.answers.operations;
    answers[{16, 38}] = [this](const Record&) { return Record{{"result", 0}, {"support", world.guests}}; };
    answers[{16, 52}] = [this](const Record& operation) { return sendHome(operation); };
}

void Garrison::furnish()
{
    constexpr int hallOfWar = 1013, freePlot = 18;
    city.login["build_in"].push_back({hallOfWar, 2, freePlot});
}

void Garrison::furnishMember()
{
    world.guests = {{7, world.lord("Bran").name, 4000, city.now()}, {8, world.lord("Cecil").name, 1500, city.now() + 900}};
    // Only the first guest's 4000 have arrived; the other comes in 900 seconds.
    city.login["support"] = 4000;
}

Record Garrison::sendHome(const Record& operation)
{
    for (std::size_t i = 0; i < world.guests.size(); ++i) {
        // A guest still on the way can't be sent home; an unknown id ends in the same refusal.
        if (world.guests[i][0] != vq::num(operation, "id") || world.guests[i][3] > city.now()) continue;
        world.guests.erase(i);
        return accept();
    }
    return refuse(NOT_ALLOWED);
}

}  // namespace standIn
