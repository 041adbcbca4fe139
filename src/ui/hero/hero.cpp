/*
 * The player's hero page: worn equipment, level, experience and talent points, with buttons to the
 * pages behind them. The constructor wires slots and buttons, subscribes to the change messages
 * and then draws everything through refreshEquips() and refreshLevel(). Later each message renews
 * its own part, where a new level also renews talents and experience. A tapped slot opens the
 * dressing page, offers the smithy if there is no piece for it, or explains that it is locked.
 */
#include "ui/hero/hero.h"

#include "dataMgr/buildingMgr.h"
#include "dataMgr/equipBag.h"
#include "dataMgr/hero.h"
#include "game.h"
#include "obj/buildingKind.h"
#include "player.h"
#include "playerData/equipSlots.h"
#include "scene/scene.h"
#include "ui/common/lord.h"
#include "ui/hero/dressEquip.h"
#include "ui/hero/heroBoosts.h"
#include "ui/hero/skillTree.h"
#include "ui/hero/toSmithy.h"
#include "ui/item/commonItem.h"
#include "ui/msgBox/msgBox.h"
#include "vq/lang.h"
#include "vq/text.h"
#include "vq/uiEffect.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {
constexpr int heroExperience = 20100;                   // a block of items
}

UI_hero::UI_hero()
{
    constexpr int smithyForLastSlot = 21, shortName = 8;
    openHero(player.hero->getBaseInfo().sid, player.getName());
    showPlayerName(*root, shortName);
    // Decided once, when the page opens: a smithy of level 21 opens the last slot, one of level 20
    // does not. tapSlot() relies on the stored answer.
    lastSlotOpen = player.buildingMgr->getBuildingMaxLvBySid(buildingKind::smithy) >= smithyForLastSlot;
    if (lastSlotOpen) unlockLastSlot();
    for (int slot = 1; slot <= lastSlot; ++slot) onTap(slotNode(slot), [this, slot] { tapSlot(slot); });

    // Must exist before refreshLevel() below, which reaches refreshTalents() and uses it.
    talentGlow = vq::uiEffect::btnUpgrade(widget("Button_talents"));
    onTap("Button_lvup", [this] { addUI(make<UI_commonItem>(heroExperience, getStrByID(2508))); });
    onTap("Button_boosts", [this] { addUI(make<UI_heroBoosts>()); });
    onTap("Button_talents", [this] { addUI(make<UI_skillTree>()); });

    listen<MSG::SKILL_CHANGED>([this] { refreshTalents(); });
    listen<MSG::HERO_INFO_CHANGE>([this] { refreshTalents(); });
    listen<MSG::LV_CHANGED>([this] { refreshLevel(); });
    listen<MSG::EXP_CHANGED>([this] { showExp(); });
    listen<MSG::EQUIPMENT_CHANGE>([this] { refreshEquips(); });
    refreshEquips();
    refreshLevel();
}

// --- equipment

void UI_hero::refreshEquips()
{
    const auto worn = player.equipBag->getEquips_equiped();
    for (int slot = 1; slot <= lastSlot; ++slot) {
        const auto piece = worn.find(slot);
        // Slots without a piece are passed on as nullptr instead of being skipped, so one that was
        // just emptied is updated too.
        showEquip(slot, piece == worn.end() ? nullptr : piece->second);
    }
}

void UI_hero::tapSlot(int slot)
{
    // Checked before the pieces, so a locked slot never leads to the smithy or the dressing page.
    if (slot == lastSlot && !lastSlotOpen)
        return addModalUI(make<UI_msgBox>(MsgBoxTexts{getStrByID(1191), getStrByID(2915), getStrByID(5200), ""}));
    if (equipsFor(slot).empty()) offerSmithy(slot);
    else addUI(make<UI_dressEquip>(slot));
}

void UI_hero::offerSmithy(int slot)
{
    // The wording depends on where the player is: 4107 with button text 2912 in the city, 4109
    // with 1304 elsewhere. The action is the same.
    const bool inCity = game.curScene->mapLevel == Scene::CITY;
    const std::string type = getStrByID(equipTypeText(slot));
    const MsgBoxTexts texts{getStrByID(4106), vq::format(getStrByID(inCity ? 4107 : 4109), type), getStrByID(inCity ? 2912 : 1304), ""};
    // alive keeps this page for the callback, which passes it to leadToSmithy().
    addModalUI(make<UI_msgBox>(texts, [this, alive = Ref<UI>(this)] { leadToSmithy(*this); }));
}

// --- level

void UI_hero::refreshLevel()
{
    constexpr int highestLevel = 50;
    showLevel(player.getLv());
    // From level 50 on the button is off, and nothing here turns it on again.
    if (player.getLv() >= highestLevel) setEnabled("Button_lvup", false);
    refreshTalents();
    showExp();
}

void UI_hero::refreshTalents()
{
    const int points = player.hero->getSkillPoint();
    widget<Button>("Button_talents").setCaption(vq::format(getStrByID(2503), points));
    // Glows only while there are points to spend; at 0 the caption still shows the number.
    talentGlow->setVisible(points > 0);
}
