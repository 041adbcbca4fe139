#pragma once

#include "scene/kingdom/mapObject.h"
#include "ui/ui.h"

// The heroes whom the lord of a city holds captive.
class UI_capturedHero : public UI
{
public:
    explicit UI_capturedHero(const TileInfo& city);

private:
    void show(const Record& heroes);
    Ref<Node> pattern;                              // of a row
};
