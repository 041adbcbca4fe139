#pragma once

#include "scene/kingdom/mapObject.h"
#include "ui/item/itemStep.h"

class UI;
namespace engine {
class Node;
}

// What every move of the player's city has in common. The payment is chosen once and goes with the request, so the reply
// spends exactly what was sent.
namespace cityMove {

enum Order { CHANGE_KINGDOM = 9, MOVE = 10 };               // operation type; only the first takes the player along

enum Item : std::int64_t { WITHIN_KINGDOM = 20302, TO_NEW_KINGDOM = 20303, FOR_BEGINNERS = 20304 };

ItemStep payment(Order order);
bool armiesAreHome(UI& asking, int refusal);                // otherwise tells the player so
void send(UI& asking, engine::Node& tapped, ItemStep payment, const TileInfo& target, vq::ReplyFn done);
void settled(const Record& reply, const TileInfo& target);  // within the kingdom, or back to it

}  // namespace cityMove
