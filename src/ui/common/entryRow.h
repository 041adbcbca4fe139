#pragma once

#include "engine/scrolling.h"

#include <string>

// Appends a line with a picture of the common folder (none: ""), a text and an arrow that leads further. Its Image_bg takes
// the finger.
engine::Ref<engine::Node> addEntryRow(engine::ListView& list, const std::string& icon, const std::string& text, bool leadsOn = true);
