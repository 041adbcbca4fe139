#pragma once

#include "dataMgr/dataMgr.h"

// Which push notices the player wants. Loaded when he looks at them.
class PushConfigMgr : public DataMgr
{
public:
    void init() override { loaded = false; }
    bool isLoaded() const { return loaded; }

private:
    bool loaded = false;
};
