#pragma once

#include "scene/scene.h"

// Where every run begins and every logout and lost connection ends: logo, login screen, loading screen, naming.
class Scene_login : public Scene
{
public:
    explicit Scene_login(bool firstEntry);
    void showLogo();
    void showLogin(Ref<UI> screen);                 // the channel's
    void showLoading(const Record& loginInfo);

private:
    void clear();
    void onEnter() override;
    bool firstEntry;
};
