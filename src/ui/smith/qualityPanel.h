#pragma once

#include "engine/widgets.h"
#include "playerData/forging.h"

#include <functional>

struct EquipRow;

// The six qualities of a design side by side, and below them what it gives in the chosen one. A tap chooses another.
engine::Ref<engine::Node> makeQualityPanel(const EquipRow& design, int quality, std::function<void(int)> chosen = {});

// On each of Panel_quality1 to 6 below `place`; none: the labels are empty.
void showOdds(engine::Node& place, const MakeOdds* odds);
