#include "ui/hero/heroPage.h"

#include "playerData/equipSlots.h"
#include "ui/common/equipTile.h"
#include "vq/lang.h"

using namespace engine;
using vq::lang::getStrByID;

void HeroPage::openHero(std::int64_t sid, const std::string& name)
{
    constexpr bool hideGold = true;
    openPage("hero.json", getStrByID(7625), hideGold);
    widget<Image>("Image_hero").setImage(config.dirUI.hero + std::to_string(sid) + ".png");
    label("Label_name").setText(name);
    onTap("Button_equip", [this] {
        Node& places = widget("Panel_equips");
        places.setVisible(!places.visible());
        widget<Button>("Button_equip").setCaption(getStrByID(places.visible() ? 2507 : 2509));
    });
}

void HeroPage::showEquip(int slot, const Equip* equip)
{
    constexpr const char* tileName = "Panel_equip";
    Node& place = slotNode(slot);
    place.get("Panel_empty").setVisible(!equip);
    if (Node* former = place.find(tileName)) former->removeFromParent();
    if (!equip) return;
    const Ref<Node> tile = makeEquipTile(*equip);
    tile->setAnchor(0.5, 0.5);
    tile->setPosition(place.size().width / 2, place.size().height / 2);
    if (slot == lastSlot) tile->setScale(0.8);
    place.addChild(tile);
}
