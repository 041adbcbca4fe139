#pragma once

#include "engine/widgets.h"

#include <string>

// A name on its dark plate, as the maps show them: `room` is the height, and what is left beside the name.
engine::Ref<engine::Image> makeNamePlate(const std::string& name, engine::Color color, double letters, engine::Size room);
