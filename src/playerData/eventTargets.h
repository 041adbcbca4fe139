#pragma once

#include "vq/tables/cells.h"

#include <string>
#include <vector>

// How far points have come on their way to three targets. Where the marks of the first two stand on the bar, and how
// much of it lies between two marks.
struct TargetMarks { double first, second, step; };
constexpr TargetMarks soloMarks{33.33, 66.66, 100.0 / 3}, groupMarks{33, 67, 33};
double targetPercent(std::int64_t points, const IntList& targets, const TargetMarks& marks);

// What earns points in an event, and how many.
struct EventDeed { std::string text; std::int64_t points = 0; };

// The deeds of one kind, one for each parameter: `text` is an id. Nothing for a kind of -1. Kinds of resources go by their names.
void addDeeds(std::vector<EventDeed>& deeds, int kind, int text, const IntList& parameters, const IntList& points);
