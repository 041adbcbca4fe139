#pragma once

#include "server/feature.h"

#include <memory>
#include <string>
#include <vector>

// One small city in memory: what the stand-in server answers when no test says otherwise. It lets one play, and keeps
// only as many rules as that needs. Each feature answers for itself (feature.h).
class City
{
public:
    City();
    ~City();
    City(const City&) = delete;
    City& operator=(const City&) = delete;

    standIn::World& everybody() { return *world; }  // lords and alliances
    Record& state() { return city.login; }          // the login record; tests change its fields before a login
    Record login() const;                           // with the present server time
    void setClock(std::function<std::int64_t()> clock) { city.clock = std::move(clock); }
    void furnish(bool member = true);               // for ./run: more to play with than tests want
    void welcome();                                 // in place of it: a new lord, whom the tutorial leads

    Record command(const std::string& command, const Record& fields);
    Record operation(const Record& operation);
    Record takeHeart();                             // what changed since the last reply

private:
    Record answer(const std::string& command, const Record& fields);
    template <class T> void add(const standIn::Surroundings& with);
    standIn::CityRecord city;
    std::unique_ptr<standIn::World> world;
    standIn::Answers answers;
    std::vector<std::unique_ptr<standIn::Feature>> features;
};
