#pragma once

namespace engine {
class Node;
}

void showStars(engine::Node& place, int stars);     // Image_star1 to Image_star3
