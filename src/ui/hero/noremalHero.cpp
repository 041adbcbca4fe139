/*
 * Offers a new hero from the hero room, as a page or as a tab. The button leads to recruit, which
 * sends the order; the page itself changes only when HERO_INFO_CHANGE arrives and showState reads
 * the hero again.
 */
#include "ui/hero/noremalHero.h"

#include "dataMgr/hero.h"
#include "game.h"
#include "player.h"
#include "ui/msgBox/msgBox.h"
#include "vq/lang.h"
#include "vq/uiEffect.h"

using namespace engine;
using vq::lang::getStrByID;

UI_noremalHero::UI_noremalHero(const BuildingRow& heroRoom, bool asTab)
{
    if (asTab) {
        constexpr double belowTabs = 0.9;
        openPlain("noremalHero.json");
        // Centres the shrunken layout: at a width of 1000 it takes 900, with 50 left on either
        // side.
        root->setPosition(root->size().width * (1 - belowTabs) / 2, 0);
        root->setScale(belowTabs);
    } else {
        openPage("noremalHero.json", heroRoom.name);
    }
    glow = vq::uiEffect::btnUpgrade(widget("Button_recruit"));
    onTap("Button_recruit", [this] {
        constexpr int title = 1191, replaceTheFallen = 122050;
        // Only a slain hero needs the question, as a new one would replace him.
        if (player.hero->getBaseInfo().state != Hero::SLAIN) return recruit();
        UI_msgBox::ask(*this, title, replaceTheFallen, [this] { recruit(); });
    });
    onTap("Button_more", [this, &heroRoom] { addModalUI(make<UI_heroRoomMoreInfo>(heroRoom)); });
    listen<MSG::HERO_INFO_CHANGE>([this] { showState(); });
    showState();
}

void UI_noremalHero::showState()
{
    const bool hasHero = player.hero->isValid();
    label("Label_info").setText(getStrByID(hasHero ? 6007 : 6006));
    setEnabled("Button_recruit", !hasHero);
    glow->setVisible(!hasHero);
}

// The hero himself comes with the heart of a reply.
void UI_noremalHero::recruit()
{
    // The captured Ref keeps the page in being until the reply, which opens its message over it.
    order.send(vq::operation(15, 1), [this, alive = Ref<UI>(this)](const Record&) { UI_msgBox::tell(*this, 6034, 6040); });
}

UI_heroRoomMoreInfo::UI_heroRoomMoreInfo(const BuildingRow& heroRoom)
{
    openPopup("moreInfo.json", heroRoom.name);
    label("Label_desc").setText(heroRoom.moreDesc);
}
