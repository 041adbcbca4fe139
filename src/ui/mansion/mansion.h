#pragma once

#include "ui/ui.h"

// The hall of the castle, where the lord keeps his advisers.
class UI_mansion : public UI
{
public:
    UI_mansion();

private:
    void initChatter();                             // what the lord says to himself
    void showLights();
    struct News {
        bool (*isLight)();
        Node *glow, *bubble;
    };
    std::vector<News> news;                         // of every minister who can have some
};
