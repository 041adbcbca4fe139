#pragma once

#include "ui/ui.h"

#include <string>

// The lord and his advisers. Who has news for the player glows and speaks; a tap leads to his business.
struct Minister {
    const char* sid;                                // of his pictures
    const char* panel;
    bool (*isLight)();                              // none: he never has news
    void (*openMenu)(UI& mansion);
};
extern const std::vector<Minister> ministers;

Ref<engine::Image> ministerFigure(const std::string& sid);      // moves, with its lower left corner as anchor
