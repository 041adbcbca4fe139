#include "ui/popmenu/popmenu.h"

#include "game.h"
#include "scene/city/buildingView.h"
#include "scene/cityMap.h"
#include "vq/lang.h"

using namespace engine;

UI_Popmenu::UI_Popmenu(cityMap& city_) : city(&city_), content(loadLayout(config.dirUI.root + "popMenu.json"))
{
    content->setVisible(false);
    layer->addChild(content);
}

void UI_Popmenu::onShow(BuildingView& plot)
{
    if (!plot.bInfo) {                          // nothing to tell of an empty plot yet
        city->lastTouchObj = nullptr;
        return hide(true);
    }
    show = true;
    content->get<Label>("Label_text").setText(plot.bInfo->name);
    content->stopAllActions();
    content->setVisible(true);
    content->setPosition(plot.place().centre);
    content->setScale(0);
    content->run(action::scaleTo(0.3, 1));
}

void UI_Popmenu::hide(bool fast)
{
    show = false;
    content->stopAllActions();
    if (fast) content->setVisible(false);
    else content->run(action::scaleTo(0.4, 0));
    city->onRestoreCamera(fast);
}
