#pragma once

#include <functional>
#include <string>

namespace engine {
class Node;
}

// Tabs side by side, one of them chosen. A screen keeps them as a member; their widgets are called `name` with 1, 2, ...
class Tabs
{
public:
    Tabs(std::string name_, int count_, int chosen_, bool repeats_ = false)
        : name(std::move(name_)), count(count_), current(chosen_), repeats(repeats_)
    {
    }
    Tabs(const Tabs&) = delete;
    Tabs& operator=(const Tabs&) = delete;

    void wire(engine::Node& layout, std::function<void()> changed);     // once they have their captions; a tap on the chosen tab counts only if it `repeats`
    void choose(engine::Node& layout, int tab);                         // without telling
    int chosen() const { return current; }

private:
    void show(engine::Node& layout) const;
    void shareLetters(engine::Node& layout) const;
    std::string name;
    int count, current;
    bool repeats;
};
