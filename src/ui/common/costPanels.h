#pragma once

#include "playerData/orders.h"

class UI;
namespace engine {
class Node;
}

// Panel_cost1 to 5 of a layout: what an order costs of each of `orderResources`, against the stock.
engine::Node& costPanel(engine::Node& panels, std::size_t i);
void showCosts(engine::Node& panels, const Costs& costs, const Costs& stocks);

// A tap on an icon shows the items that bring more of that resource.
void offerResources(UI& asking, engine::Node& panels, bool closesAsking = false);
