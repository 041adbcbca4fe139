#pragma once

#include "server/builders.h"
#include "vq/record.h"

#include <cstdint>
#include <functional>
#include <map>
#include <string>

// One small city in memory: what the stand-in server answers when no test says otherwise. It lets one play, and keeps
// only as many rules as that needs.
class City
{
public:
    City();
    City(const City&) = delete;
    City& operator=(const City&) = delete;

    Record& state() { return login_; }      // the login record; tests change its fields before a login
    Record login() const;                   // with the present server time
    std::function<std::int64_t()> clock;    // server time in whole seconds

    Record command(const std::string& command, const std::map<std::string, std::string>& fields);
    Record operation(const Record& operation);
    Record takeHeart();                     // what changed since the last reply

private:
    Record login_;
    Record changes = Record::object();
    Builders builders{login_, changes};
};
