#pragma once

namespace engine {
class Node;
}

// What several screens show of the lord himself.

// His name in Label_name. One of more than `fits` characters, or too wide, rolls through Panel_nameMask instead.
void showPlayerName(engine::Node& screen, int fits);
double levelPercent();                                  // how far he is on his way to the next level
