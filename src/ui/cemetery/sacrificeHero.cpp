/*
 * Shows the lord's slain hero with the time left to him, and revives him for one item. Hero and
 * item news redraw their own parts, while the heartbeat redraws the countdown. showHero also
 * stores the name that revive puts into its question.
 */
#include "ui/cemetery/sacrificeHero.h"

#include "dataMgr/hero.h"
#include "dataMgr/itemBag.h"
#include "game.h"
#include "player.h"
#include "ui/item/commonItem.h"
#include "ui/msgBox/msgBox.h"
#include "vq/common.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {
constexpr std::int64_t phoenixFlame = 20601;        // the item that revives
}

UI_sacrificeHero::UI_sacrificeHero(const BuildingRow& cemetery)
{
    openPlain("sacrificeHero.json");
    label("Label_tip").setText(cemetery.desc);
    widget<Image>("Image_item").setImage(config.dirUI.itemPicture(phoenixFlame));
    onTap("Button_revive", [this] { revive(); });
    listen<MSG::HERO_INFO_CHANGE>([this] { showHero(); });
    listen<MSG::ITEM_CHANGED>([this](const ItemNews& item) {
        if (item.sid == phoenixFlame) showItem(item.num);
    });
    showItem(player.getItemNum(phoenixFlame));
    showHero();
}

void UI_sacrificeHero::showItem(std::int64_t owned)
{
    label("Label_item").setText(getStrByID(7932) + " " + std::to_string(owned) + "/1");
}

// Swaps the two panels by the hero's state. A hero who isn't slain ends the work early, with the
// button already disabled.
void UI_sacrificeHero::showHero()
{
    constexpr int longestName = 10;
    const Hero::BaseInfo& info = player.hero->getBaseInfo();
    const bool slain = info.state == Hero::SLAIN;
    widget("Panel_hero").setVisible(slain);
    widget("Panel_empty").setVisible(!slain);
    setEnabled("Button_revive", slain);
    if (!slain) return;
    const HeroRow* row = player.hero->getConstInfo();
    // The table's name goes before the one in the hero's own data, which serves when the table has
    // no row.
    name = row ? row->name : info.name;
    widget<Image>("Image_head").setImage(config.dirUI.headPicture(info.sid));
    label("Label_name").setText(getStrByID(7619) + vq::common::omitString(name, longestName));
    label("Label_lv").setText(getStrByID(7620) + std::to_string(player.getLv()));
    label("Label_desc").setText(row ? row->desc : std::string());
    showTime();
}

void UI_sacrificeHero::showTime()
{
    // This page doesn't count down itself: it reads the hero's figure anew, and shows one below
    // zero as zero.
    const std::int64_t left = player.hero->getBaseInfo().reliveLeftTime;
    label("Label_countdown").setText(vq::datetime::strTime(std::max<std::int64_t>(left, 0)));
}

void UI_sacrificeHero::heartbeat(double dt)
{
    UI::heartbeat(dt);
    showTime();
}

// The living hero comes with the heart of the reply.
void UI_sacrificeHero::revive()
{
    // Without the item no question is asked; the player is offered the item instead.
    if (player.getItemNum(phoenixFlame) < 1) return offerItem(*this, phoenixFlame, getStrByID(7938));
    UI_msgBox::ask(*this, 6034, vq::format(getStrByID(7933), name), [this] {
        // The item leaves the local bag only in the reply's handler, not when the request goes
        // out.
        operate(nullptr, 25, 2, Record::object(), [](const Record&) { player.expendItem(phoenixFlame, 1); });
    });
}
