#pragma once

#include "obj/army.h"
#include "playerData/orders.h"

// Healing wounded soldiers. It costs a share of their training, which grows with the tier.
using SoldierRows = std::array<const ArmyRow*, 4>;  // by type, each at the tier that the player has

SoldierRows playerSoldiers();
Costs healingCosts(const ArmyRow& soldier, std::int64_t number);
Costs healingCosts(const SoldierRows& soldiers, const SoldierCounts& counts);
std::int64_t healingTime(const SoldierRows& soldiers, const SoldierCounts& counts);     // seconds; the lowest tier takes none
OrderLimit healingLimit(const ArmyRow& soldier, std::int64_t wounded, const Costs& stocks);

// As many as the stocks pay for, the first types first.
struct HealingChoice {
    SoldierCounts counts{};
    int scarce = 0;                                 // the resource that the last type lacked that did not fit; none: 0
};
HealingChoice chooseWounded(const SoldierRows& soldiers, const SoldierCounts& wounded, Costs stocks);
