#pragma once

#include "ui/hint/hintFrameMgr.h"
#include "ui/ui.h"

class UI_popFrame;

// What the server refused, in words. Stays until the player closes it.
class UI_httpErrorHint : public UI, public HintFrame
{
public:
    UI_httpErrorHint();
    bool setInfo(const Record& entry) override;             // {result, channel, type}
    void pop(std::function<void()> onDone) override;

private:
    void done();
    Ref<UI_popFrame> frame;
    std::function<void()> onDone;
};
