/*
 * Builds a menu from rows that each open something when tapped. openMenu must run first, since it
 * loads the layout and creates the rows that addWay appends to.
 */
#include "ui/smith/menuPage.h"

#include "vq/lang.h"

using namespace engine;

void MenuPage::openMenu(const std::string& title)
{
    openPage("smith.json", title);
    ways.emplace(list("ListView_ways"), "smithWay.json", 1);
}

void MenuPage::addWay(const std::string& picture, int text, std::function<void()> open)
{
    Node& way = ways->add();
    way.get<Image>("Image_way").setImage(picture);
    way.get<Label>("Label_way").setText(vq::lang::getStrByID(text));
    onTap(way.get("Image_bg"), std::move(open));
}

void MenuPage::addMoreInfo(std::function<void()> open)
{
    // Shown here, so that pages without further information need not do anything about the button.
    widget("Button_moreInfo").setVisible(true);
    onTap("Button_moreInfo", std::move(open));
}
