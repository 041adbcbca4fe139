#pragma once

#include "ui/ui.h"

// The weather over the city: rain in a slight shade, or a sun that flares now and then.
class UI_mainEffect : public UI
{
public:
    UI_mainEffect();
    void playSceneAnim(int flag);               // 0 rain, any other sun

private:
    void flare();
    Ref<Node> present;
};
