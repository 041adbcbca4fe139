#pragma once

#include "dataMgr/serverMgr.h"
#include "ui/ui.h"

// Sends scouts to a tile, for silver.
class UI_scout : public UI
{
public:
    UI_scout(const ServerMgr::WorldPosition& target, const std::string& name);   // name of whom they visit; may be empty
};
