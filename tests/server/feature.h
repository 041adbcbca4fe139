#pragma once

#include "server/cityRecord.h"
#include "server/world.h"

#include <functional>
#include <map>
#include <utility>

namespace standIn {

class Post;
class Works;

// Who answers what. Features enter their operations here when they are made.
struct Answers {
    using Answer = std::function<Record(const Record& request)>;
    std::map<std::pair<std::int64_t, std::int64_t>, Answer> operations;    // by channel and type
    std::map<std::int64_t, Answer> world;           // "action/world" by type; `request` holds the form fields, and as "path"
                                                    // what stands before the command: it tells kingdoms apart
    std::map<std::string, Answer> commands;         // of neighbouring services, by their path: "translate"
};

// One feature of the stand-in city: a class in a file of its own, listed in city.cpp. Its constructor takes the city's
// record and enters the operations that it answers. The namespace keeps its name apart from those of tests.
class Feature
{
public:
    virtual ~Feature() = default;
    virtual void pass() {}                          // before each answer: what time has brought
    virtual void addTo(Record& /*login*/) const {}  // what a login tells besides the record
    virtual void furnishMember() {}                 // the same for the member of an alliance
    virtual void furnish() {}                       // ./run starts with more to play with than tests want
    virtual void welcome() {}                       // the player is a new lord
};

// What features share.
struct Surroundings {
    CityRecord& city;
    Works& works;
    World& world;
    Post& post;
    Answers& answers;
};

}  // namespace standIn
