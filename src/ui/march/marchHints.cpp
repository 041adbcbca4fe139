/*
 * Two popups around a march: one hands the decision about the hero to its callback, the other
 * explains diamonds and can be turned off for good.
 */
#include "ui/march/marchHints.h"

#include "dataMgr/hero.h"
#include "player.h"
#include "vq/lang.h"

using namespace engine;
using vq::lang::getStrByID;

UI_marchNoHeroWarning::UI_marchNoHeroWarning(std::function<void(bool)> callBack)
{
    openPopup("marchNoHeroWarning.json", getStrByID(5086));
    widget<Image>("Image_head").setImage(config.dirUI.headPicture(player.hero->getBaseInfo().sid));
    for (const auto& [button, withHero] : {std::pair("Button_hero", true), {"Button_alone", false}}) {
        onTap(button, [this, callBack, withHero] {
            // Closed first, since the callback may put up the next question, as checkTime() does.
            close();
            callBack(withHero);
        });
    }
}

UI_goldMarchHint::UI_goldMarchHint()
{
    openPopup("goldMarchHint.json", getStrByID(5539));
    onTap("Button_ok", [this] { close(); });
    onTap("Button_never", [this] {
        // UI_march shows this popup only while the value is 0.
        player.setGatherGoldHint(1);
        close();
    });
}
