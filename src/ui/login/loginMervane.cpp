#include "ui/login/loginMervane.h"

#include "game.h"
#include "scene/scene.h"
#include "thirdSdk/sdkHelper.h"
#include "ui/login/logoImage.h"

using namespace engine;

UI_loginMervane::UI_loginMervane()
{
    openPlain("login_mervane.json");
    showLanguageLogo(widget<Image>("ImageView_logo"));
    widget("ImageView_wait").run(action::forever(action::rotateBy(2, 360)));
    root->onTouch([this](const Touch& touch) {      // for a player who has closed the login centre
        if (asked && touch.ended()) game.sdkHelper->login();
    });
    game.services.audio->playMusic("sound/login.mp3");
    layer->after(0, [this] { poll(); });
    timer = layer->every(1, [this] { poll(); });
}

void UI_loginMervane::poll()
{
    // A box that says why the player is here comes first; its own login counts as this one.
    const bool boxOpen = scene() && scene()->countUI(Type::modal) > 0;
    if (asked || boxOpen || !game.sdkHelper->isInitFinish()) return;
    asked = true;
    const Ref<UI> alive(this);
    layer->cancelTimer(timer);
    widget("ImageView_wait").setVisible(false);
    widget("Label_tap").setVisible(true);
    game.sdkHelper->login();
}
