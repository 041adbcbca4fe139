#pragma once

#include "ui/ui.h"

// The bar at the bottom of the map scenes: the way between city and kingdom and into the game's features, with reminders
// and the newest chat lines.
class UI_mainMenu : public UI
{
public:
    explicit UI_mainMenu(Scene* host);
    void reset();                                   // a normal screen was opened or closed

private:
    enum Icon { NONE, TO_CITY, TO_MAP };
    void wire(const char* button, std::function<void()> open);
    void switchScene();
    void openAlliance();
    void showConflict();
    void showReminders();
    void showChat();                                // the two newest lines
    void onGuideStep(int step);

    Scene* host;                                    // owns the bar
    Icon iconType = NONE;
    bool mapSwitching = false;                      // a change of scene has begun
    Ref<Node> conflictGlow;
};
