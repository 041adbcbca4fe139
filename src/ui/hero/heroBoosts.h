#pragma once

#include "ui/ui.h"

// All that the hero gives, in three groups.
class UI_heroBoosts : public UI
{
public:
    UI_heroBoosts();
};
