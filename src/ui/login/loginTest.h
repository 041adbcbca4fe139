#pragma once

#include "ui/ui.h"
#include "vq/uiHelper.h"

// The login form of the development channel.
class UI_loginTest : public UI
{
public:
    UI_loginTest();

private:
    void login();
    Ref<vq::uiHelper::EditboxCtrl> account, password;
};
