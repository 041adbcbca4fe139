#pragma once

#include <vector>

namespace engine {
class Button;
}

// For buttons that stand together: the longest caption tells the size of the letters in all of them.
void evenLetters(const std::vector<engine::Button*>& buttons);
