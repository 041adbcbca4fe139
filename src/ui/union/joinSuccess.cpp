/*
 * Fills the welcome popup: `founded` picks the headline, `first` picks the caption and shows the
 * reward instead of the allies, and the OK button closes it before passing on the guide step tied
 * to that button.
 */
#include "ui/union/joinSuccess.h"

#include "dataMgr/guide.h"
#include "player.h"
#include "ui/guide/guideSteps.h"
#include "vq/lang.h"

using vq::lang::getStrByID;

UI_joinSuccess::UI_joinSuccess(bool first, bool founded)
{
    constexpr int welcomeStep = 20071;
    openPopup("joinSuccess.json", "");
    label("Label_headline").setText(getStrByID(founded ? 5389 : 1844));
    label("Label_caption").setText(getStrByID(first ? 5317 : 1845));
    widget("Image_allies").setVisible(!first);
    widget("Panel_reward").setVisible(first);
    onTap("Button_ok", [this] {
        close();
        player.guide->stepEx({welcomeStep});
    });
    guideSteps(*this, {{{welcomeStep}, "Button_ok"}});
}
