/*
 * Leads to a list of designs in two steps: the first menu asks for one of five types, the second
 * for one of four uses, and both go into designsOf().
 */
#include "ui/smith/equipDesign.h"

#include "playerData/forging.h"
#include "ui/common/equipTile.h"
#include "ui/smith/equipDesignDetail.h"
#include "vq/lang.h"

namespace {
constexpr int title = 2902, typeTexts = 4100, useTexts = 75000;
}

UI_equipDesign::UI_equipDesign()
{
    openMenu(vq::lang::getStrByID(title));
    // Type 3 has the picture of equipment 3001 and the text 4103.
    for (int type = 1; type <= 5; ++type)
        addWay(equipPicture(type * 1000 + 1), typeTexts + type, [this, type] { addUI(make<UI_equipSubDesign>(type)); });
}

UI_equipSubDesign::UI_equipSubDesign(int type)
{
    constexpr const char* pictures[] = {"attack_icon.png", "icon_shield.png", "menu_city.png", "icon_march.png"};
    openMenu(vq::lang::getStrByID(title));
    // Uses count from 1 and pictures from 0: use 2 takes icon_shield.png and text 75002.
    for (int use = 1; use <= 4; ++use)
        addWay(config.dirUI.common + pictures[use - 1], useTexts + use,
               [this, type, use] { addUI(make<UI_equipDesignDetail>(designsOf(type, use))); });
}
