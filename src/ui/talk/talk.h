#pragma once

#include "ui/ui.h"
#include "vq/uiHelper.h"

// Developer console: a floating button opens a frame whose text goes to the server as an operation of channel 99.
// No scene adds the button; a development build may.
class UI_talkBtn : public UI
{
public:
    UI_talkBtn();
};

class UI_talkFrame : public UI
{
public:
    UI_talkFrame();

private:
    Ref<vq::uiHelper::EditboxCtrl> command;
};
