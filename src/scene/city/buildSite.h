#pragma once

#include "engine/node.h"

#include <cstdint>

// The construction site on a building of that kind: a scaffold and workers who hammer and now and then change place.
// In the coordinates of the building's picture; runs until it is removed.
engine::Ref<engine::Node> makeBuildSite(std::int64_t kind);
