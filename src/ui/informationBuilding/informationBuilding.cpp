#include "ui/informationBuilding/informationBuilding.h"

#include "game.h"
#include "scene/city/showtype.h"
#include "ui/destory/destory.h"
#include "vq/lang.h"
#include "vq/uiHelper.h"

using namespace engine;

UI_informationBuilding::UI_informationBuilding(const Building& building)
{
    openPage("informationBuilding.json", building.bInfo->name);
    const bool wall = building.bInfo->showtype == showtype::wall;
    vq::uiHelper::fitImage(widget<Image>("ImageView_build"), building.imgPath + (wall ? "_gate.png" : ""));
    label("Label_info").setText(building.bInfo->desc);
    auto& demolish = widget<Button>("ImageView_remove");
    demolish.setCaption(vq::lang::getStrByID(2402));
    demolish.setVisible(building.bInfo->isPerish != 0);
    onTap(demolish, [this, building] { addModalUI(make<UI_destory>(building)); });
}
