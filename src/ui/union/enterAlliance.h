#pragma once

#include "ui/ui.h"

#include <string>

// The player has become a member: the alliance's home page with a welcome above it takes the place of `screen`.
// `founded`: the name of the alliance that he has just founded himself.
void enterAlliance(UI& screen, std::int64_t alliance, const std::string& founded = {});
