#pragma once

#include "engine/scrolling.h"

#include <cstdint>
#include <string>

// Fills a list with heroes: head, name, level and two lines about each.
class HeroRows
{
public:
    struct Entry {
        std::int64_t sid = 0;
        std::string name, level, text;
    };
    // `foot`: a strip of heroRows.json that every row has below.
    explicit HeroRows(engine::ListView& list, const std::string& foot = {});
    engine::Ref<engine::Node> add(const Entry& hero);

private:
    engine::ListView& list;
    engine::Ref<engine::Node> pattern;
};
