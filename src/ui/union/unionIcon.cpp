/*
 * Offers the emblems in a grid and marks the chosen one with a single light that moves from
 * picture to picture. A tap only changes the mark; the button sends the choice as a message and
 * closes the page.
 */
#include "ui/union/unionIcon.h"

#include "ui/common/cellRows.h"
#include "ui/union/unionText.h"
#include "vq/lang.h"
#include "vq/sequenceAniHelper.h"

using namespace engine;

namespace {

std::string cellName(int icon)
{
    return "Image_icon" + std::to_string(icon);
}

}  // namespace

UI_unionIcon::UI_unionIcon()
{
    constexpr int totalIcon = 11, perRow = 4, frames = 30;
    openPage("iconChoose.json", vq::lang::getStrByID(1800));
    CellRows cells(list("ListView_icons"), "unionIconCell.json", perRow);
    for (int icon = 1; icon <= totalIcon; ++icon) {
        auto& picture = cells.add().get<Image>("Image_icon");
        picture.setName(cellName(icon));
        picture.setImage(unionIcon(icon));
        onTap(picture, [this, icon] { choose(icon); });
    }
    light = vq::sequenceAniHelper::createAnimSprite("common", "unionIcon", frames, 1.0 / 15);
    // Needs both the cells and the light. As `chosen` is still 0, this first call isn't taken for
    // a repeated tap.
    choose(1);
    onTap("Button_confirm", [this] {
        vq::sendMsg<MSG::UNION_CHOOSE_ICON>(chosen);
        close();
    });
}

void UI_unionIcon::choose(int icon)
{
    if (icon == chosen) return;
    chosen = icon;
    Node& picture = widget(cellName(icon));
    // The light leaves its old picture before it joins the new one; the Ref member keeps it alive
    // in between.
    light->removeFromParent();
    light->setPosition(picture.size().width / 2, picture.size().height / 2);
    picture.addChild(light);
}
