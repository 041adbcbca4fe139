#pragma once

#include "engine/widgets.h"

#include <string>

// A text that runs through `strip` from right to left, again and again; the next one replaces it.
void rollText(engine::Node& strip, const std::string& text, engine::Color color, double fontSize = 22);
