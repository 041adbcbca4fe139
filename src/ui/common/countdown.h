#pragma once

#include <cstdint>
#include <functional>
#include <string>

class UI;
namespace engine {
class Node;
}

// Shows a time on a row or panel: Label_countdown what is left of it, never below 0, ProgressBar_countdown (if there is one)
// the share that has passed. `pattern` may put words around the time.
void showTimeLeft(engine::Node& strip, std::int64_t left, std::int64_t total = 0, const std::string& pattern = "%s");

// The same for a countdown of the player. False: it is over, and nothing changes.
bool showCountdown(engine::Node& strip, int cdType, const std::string& pattern = "%s");

// A strip for one kind of work: Panel_running with Label_work and the countdown, or Panel_idle; ImageView_speedUp takes
// taps while the work runs. Without Panel_idle the whole strip shows only then.
void showWork(engine::Node& strip, int cdType, const std::string& work);

// The items that speed it up, as the page that asks wants them: those of research lie over their page.
void openSpeedUp(UI& asking, int cdType);

// The work that is asked for waits for another: offers to speed that up. `title` and `text` are ids.
void askToSpeedUp(UI& asking, int cdType, int title, int text, bool closesAsking = false);

// True when the player has so many diamonds; otherwise the shop is offered.
bool canPayGold(UI& asking, long long price);

// "Spend diamonds?" Too few lead to the shop. `title` and `text` are ids.
void askToPay(UI& asking, long long price, int title, int text, std::function<void()> pay);
