#pragma once

#include "engine/node.h"

// A piece of grassland as on the kingdom map, 1800 points across, around its origin.
engine::Ref<engine::Node> makeBattleGround();
