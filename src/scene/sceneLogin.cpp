/*
 * Swaps one login screen for another: each show method calls clear() before it adds its own. A
 * first entry starts with the logo from the constructor or, on the platforms that show one
 * themselves, with an automatic login once the scene is entered.
 */
#include "scene/sceneLogin.h"

#include "game.h"
#include "thirdSdk/sdkHelper.h"
#include "ui/login/loading.h"
#include "ui/login/logo.h"

using engine::Platform;

namespace {

bool showsLogo()
{
    const Platform platform = game.services.app->platform();
    return platform != Platform::iPhone && platform != Platform::iPad;   // those show the platform's own
}

}  // namespace

Scene_login::Scene_login(bool firstEntry_) : Scene(LOGIN), firstEntry(firstEntry_)
{
    if (firstEntry && showsLogo()) showLogo();
}

void Scene_login::onEnter()
{
    if (firstEntry && !showsLogo()) game.sdkHelper->loginAuto();
}

void Scene_login::clear()
{
    closeAllUI();
}

void Scene_login::showLogo()
{
    clear();
    addUI(make<UI_logo>());
}

void Scene_login::showLogin(Ref<UI> screen)
{
    clear();
    addUI(screen);
}

void Scene_login::showLoading(const Record& loginInfo)
{
    clear();
    addUI(make<UI_loading>(loginInfo));
}
