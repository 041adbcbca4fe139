#pragma once

#include "ui/ui.h"

// Sends resources to a member of the player's alliance. So far it shows to whom and where; the choice of amounts is to come.
class UI_sourceHelp : public UI
{
public:
    explicit UI_sourceHelp(std::int64_t memberId);      // a member that is not loaded: the screen closes
};
