#include "ui/login/logo.h"

#include "game.h"
#include "thirdSdk/sdkHelper.h"

UI_logo::UI_logo()
{
    constexpr double SHOWN = 2, RISE = 0.6;
    openPlain("logo.json");
    Node& emblem = widget("ImageView_logo");
    emblem.setOpacity(0);
    emblem.run(engine::action::fadeIn(RISE));
    layer->after(SHOWN, [this] {
        const Ref<UI> alive(this);
        game.sdkHelper->loginAuto();
    });
}
