#pragma once

#include "dataMgr/pushConfigMgr.h"
#include "ui/ui.h"

// One slider with three stops for each kind of notice; saved when the page goes.
class UI_pushConfig : public UI
{
public:
    UI_pushConfig();
    void onRemove() override;

private:
    void fill();
    Ref<Node> pattern;
    PushConfigMgr::Config chosen;
};
