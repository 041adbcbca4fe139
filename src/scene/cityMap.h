#pragma once

#include "scene/scene.h"

// The player's city.
class cityMap : public Scene
{
public:
    explicit cityMap(bool loginFlag);
};
