#pragma once

#include "ui/ui.h"

#include <concepts>

// A widget of a screen, by name or as such; or a function that finds it, for rows that come and go.
class GuideWidget
{
public:
    GuideWidget() = default;
    GuideWidget(const char* name) : find([name](const UI& screen) { return screen.findWidget(name); }) {}
    GuideWidget(Node& node) : find([node = Ref<Node>(&node)](const UI&) { return node.get(); }) {}
    template <std::invocable Function> GuideWidget(Function function) : find([function](const UI&) -> Node* { return function(); }) {}

    std::function<Node*(const UI&)> find;
};

// What a screen does at steps of the tutorial: the pointer aims at one of its controls, and all else is shaded.
struct GuideStep {
    std::vector<int> steps;
    GuideWidget control = {};                   // none: the screen only changes
    GuideWidget lit = {};                       // stays bright with the control: the row or panel it belongs to
    std::function<void()> begins = {};          // what changes on the screen, before the pointer aims
    std::function<void()> act = {};             // what a tap does; none: the control's own handler
    bool screenEnds = false;                    // the tap doesn't end the step: the screen does, once the server has agreed
};

// The screen takes part in the tutorial with this table. A step's number says nothing about what ends it: the control's
// handler opens what comes next and then calls player.guide->stepEx. `every` hears each step first.
void guideSteps(UI& screen, std::vector<GuideStep> table, std::function<void(int step)> every = {});
