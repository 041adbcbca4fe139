#pragma once

#include <cstdint>
#include <functional>

class UI;
namespace engine {
class Node;
}

// Opens a gift of the alliance, from whatever list, and tells the player what was in it.
void openUnionGift(UI& asking, engine::Node& button, std::int64_t gift, std::function<void()> opened);
