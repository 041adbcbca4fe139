/*
 * Shows a menu of five slots that grows out of a point and shrinks back into it. A derived menu
 * fills the slots with setSlot and then calls open; a tap runs the slot's action and folds the
 * menu. The holder takes the scale against the map's zoom and the content inside it the scale of
 * the unfolding, so the two never overwrite each other.
 */
#include "ui/bigMap/mapMenu.h"

#include "vq/lang.h"
#include "vq/uiHelper.h"

using namespace engine;

namespace {

constexpr double unfolding = 0.3;

// Some captions stand for the same thing and share its picture.
int pictureOf(int caption)
{
    // So caption 12010 shows pm_12004.png, while one that is not listed has a picture under its
    // own number.
    switch (caption) {
    case 12007:
    case 12010:
    case 12014: return 12004;
    case 12019: return 12002;
    default: return caption;
    }
}

}  // namespace

MapMenu::MapMenu(Node* mapLayer)
    : holder(make<Node>()), content(loadLayout(config.dirUI.root + "popMenu2.json")), marker(make<Image>(config.dirUI.map + "select.png"))
{
    Node& ground = mapLayer ? *mapLayer : *uiLayer;
    ground.addChild(marker);
    ground.addChild(holder);
    holder->addChild(content);
    marker->setVisible(false);
    content->setVisible(false);
    // The layout counts its buttons from 1 and the array from 0: Image_slot1 is slots[0], which
    // slot(1) returns.
    for (int i = 0; i < std::ssize(slots); ++i)
        slots[static_cast<std::size_t>(i)] = &content->get<Button>("Image_slot" + std::to_string(i + 1));
}

void MapMenu::onRemove()
{
    holder->removeFromParent();                         // their handlers know this menu
    marker->removeFromParent();
    UI::onRemove();
}

void MapMenu::zoomed(double mapZoom)
{
    // With RA_scale 1 and a zoom of 0.5 the holder doubles, which cancels the halved layer. The
    // zoom must not be 0.
    holder->setScale(vq::uiHelper::RA_scale / mapZoom);
}

void MapMenu::open(Vec point, bool marked)
{
    isShow = true;
    holder->setPosition(point);
    marker->setPosition(point);
    marker->stopAllActions();
    marker->setVisible(marked);
    // The last blinking may have been stopped half faded, so the opacity starts anew.
    marker->setOpacity(255);
    if (marked) marker->run(action::forever(action::sequence({action::fadeOut(0.5), action::fadeIn(0.5)})));
    content->stopAllActions();
    content->setVisible(true);
    content->setScale(0);
    content->run(action::scaleTo(unfolding, 1));
}

void MapMenu::hide()
{
    isShow = false;
    marker->setVisible(false);
    // An unfolding that still runs would pull against the folding; this one starts from whatever
    // size has been reached.
    content->stopAllActions();
    content->run(action::sequence({action::scaleTo(unfolding, 0), action::hide()}));
}

void MapMenu::setSlot(int number, int caption, std::function<void()> act, bool enabled)
{
    Button& button = slot(number);
    button.setVisible(caption != 0);
    // A hidden button keeps its old picture and handler, which cannot be reached until the slot is
    // set again.
    if (caption == 0) return;
    button.get<Label>("Label_text").setText(vq::lang::getStrByID(caption));
    button.get<Image>("Image_icon").setImage(config.dirUI.common + "pm_" + std::to_string(pictureOf(caption)) + ".png");
    button.setEnabled(enabled);
    onTap(button, [this, act = std::move(act)] {
        // While the menu folds, its buttons are still visible for a moment; taps on them do
        // nothing.
        if (!isShow) return;
        if (act) act();
        hide();
    });
}
