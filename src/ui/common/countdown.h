#pragma once

#include <cstdint>
#include <string>

class UI;
namespace engine {
class Node;
}

// Shows a running countdown on a row or panel: Label_countdown the time left, ProgressBar_countdown (if there is one) the
// share that has passed. `pattern` may put words around the time. False: it is over.
bool showCountdown(engine::Node& strip, int cdType, const std::string& pattern = "%s");
void showCountdown(engine::Node& strip, std::int64_t left, std::int64_t total, const std::string& pattern = "%s");

// The work that is asked for waits for another: offers to speed that up.
void askToSpeedUp(UI& asking, int cdType, bool closesAsking = false);

// True when the player has so many diamonds; otherwise the shop is offered.
bool canPayGold(UI& asking, long long price);
