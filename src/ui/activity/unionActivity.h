#pragma once

#include "ui/activity/eventScreen.h"

// The alliance trial: the event in which the members of an alliance collect points together.
class UI_unionActivity : public EventScreen
{
public:
    UI_unionActivity();
};
