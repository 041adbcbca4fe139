#pragma once

#include "engine/scrolling.h"

// Appends a row that was put together in points of a layout. It grows with the screen as the panels around the list do,
// which keep their proportions; the row itself becomes as wide as the list, with its children in the middle.
// `fitRow` leaves the appending to the caller.
void appendRow(engine::ListView& list, const engine::Ref<engine::Node>& row);
engine::Ref<engine::Node> fitRow(const engine::ListView& list, engine::Ref<engine::Node> row);
