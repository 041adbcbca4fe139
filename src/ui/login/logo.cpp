/*
 * Fades the emblem in and, well after the fade has ended, starts the automatic login through the
 * SDK helper.
 */
#include "ui/login/logo.h"

#include "game.h"
#include "thirdSdk/sdkHelper.h"

UI_logo::UI_logo()
{
    constexpr double shown = 2, rise = 0.6;
    openPlain("logo.json");
    Node& emblem = widget("ImageView_logo");
    emblem.setOpacity(0);
    emblem.run(engine::action::fadeIn(rise));
    layer->after(shown, [this] {
        const Ref<UI> alive(this);
        game.sdkHelper->loginAuto();
    });
}
