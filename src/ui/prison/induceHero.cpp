/*
 * Lists the famous captives and spends an item to persuade the chosen one. The base class builds
 * the rows through lists, textOf and fill, then calls rowsChanged, which settles the choice and
 * the button. The cooldown is a row of its own that goes in and out of the same list as the
 * manager's news arrives, while heartbeat updates its time.
 */
#include "ui/prison/induceHero.h"

#include "dataMgr/itemBag.h"
#include "game.h"
#include "player.h"
#include "ui/common/countdown.h"
#include "ui/item/commonItem.h"
#include "ui/msgBox/msgBox.h"
#include "vq/lang.h"
#include "vq/tables/heroRows.h"
#include "vq/tables/itemRows.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

constexpr std::int64_t persuasion = 20851;          // the item

std::string itemName()
{
    const ItemRow* item = game.data.item.bySid(persuasion);
    return item ? item->name : std::string();
}

double chanceOf(const Prisoner& hero)               // in percent: half of what his old lord has lost
{
    // Avoids a division by zero. With a total of 100 and 40 left, the chance is 60 * 50 / 100 = 30
    // percent; with nothing left it is 50.
    if (hero.tatoalLoyalty <= 0) return 0;
    return static_cast<double>(hero.tatoalLoyalty - hero.loyalty) * 50 / static_cast<double>(hero.tatoalLoyalty);
}

}  // namespace

UI_induceHero::UI_induceHero() : CaptivesPage("prison_induceHero.json", "Panel_famous")
{
    cooldownRow = list("ListView_heroes").takeTemplate("Panel_cooldown");
    widget<Image>("Image_item").setImage(config.dirUI.itemPicture(persuasion));
    onTap("Button_induce", [this] { induce(); });
    listen<MSG::ITEM_CHANGED>([this](const ItemNews& item) {
        if (item.sid == persuasion) showItem();
    });
    showItem();
    showCooldown();
    showCaptives();
}

void UI_induceHero::showItem()
{
    constexpr Color missing{255, 122, 92}, there{255, 244, 208};
    const std::int64_t owned = player.getItemNum(persuasion);
    label("Label_item").setText(vq::format("%s: %d/1", itemName(), owned));
    label("Label_item").setTextColor(owned > 0 ? there : missing);
}

// --- the list

bool UI_induceHero::lists(const Prisoner& hero) const
{
    const HeroRow* row = game.data.hero.bySid(hero.sid);
    // Leaves out the captive awaiting execution as well as heroes without a data row.
    return row && row->soleFlag == 1 && !prisonMgr.getKillCD().awaits(hero);
}

std::string UI_induceHero::textOf(const Prisoner& hero) const
{
    // Needs no null check, because the base class asks for the text only after lists has found
    // this row.
    return game.data.hero.bySid(hero.sid)->desc;
}

void UI_induceHero::fill(Node& row, const Prisoner& hero)
{
    const double chance = chanceOf(hero);
    row.get<Label>("Label_loyalty").setText(getStrByID(4010) + vq::format("%d/%d", hero.loyalty, hero.tatoalLoyalty));
    row.get<Label>("Label_chance").setText(vq::format(getStrByID(4011), chance));
    row.get<ProgressBar>("Bar_chance").setPercent(chance);
    onTap(row.get("Image_bg"), [this, id = hero.localID] { choose(id); });
}

void UI_induceHero::rowsChanged()
{
    // A rebuilt list keeps the choice if that captive still has a row; otherwise nobody is chosen
    // and the button is disabled.
    choose(rows.contains(chosen) ? chosen : 0);
}

void UI_induceHero::choose(std::int64_t localID)
{
    chosen = localID;
    for (const auto& [id, row] : rows) row->get("Image_selected").setVisible(id == chosen);
    setEnabled("Button_induce", chosen != 0);
}

void UI_induceHero::heard(int news)
{
    if (news == PrisonMgr::LISTED || news == PrisonMgr::COOLDOWN) showCooldown();
    if (news != PrisonMgr::LOYALTY) return;
    // Cleared before the rebuild, or rowsChanged would keep the old choice.
    chosen = 0;
    showCaptives();
}

// --- persuading

void UI_induceHero::showCooldown()
{
    ListView& shown = list("ListView_heroes");
    // News can arrive repeatedly, so the row is inserted only if absent and removed only if
    // present.
    const bool isShown = shown.indexOf(cooldownRow.get()) >= 0, waits = prisonMgr.getInduceCD() > 0;
    if (waits && !isShown) shown.insert(0, cooldownRow);
    if (!waits && isShown) shown.remove(cooldownRow.get());
}

void UI_induceHero::heartbeat(double dt)
{
    constexpr std::int64_t longest = 3600;
    UI::heartbeat(dt);
    showTimeLeft(*cooldownRow, prisonMgr.getInduceCD(), longest);
}

void UI_induceHero::induce()
{
    // A missing item is dealt with before the cooldown, so the player may be offered one even
    // while waiting.
    if (player.getItemNum(persuasion) <= 0) return offerItem(*this, persuasion, vq::format(getStrByID(4013), itemName()));
    if (prisonMgr.getInduceCD() > 0) return UI_msgBox::tell(*this, 4005, 4016);
    // Captures the captive chosen now, so a later change of choice doesn't alter what was asked.
    UI_msgBox::ask(*this, 4005, 4015, [this, hero = chosen] {
        prisonMgr.induceHero(hero, [this] { return showLoading(&widget("Button_induce")); });
    });
}
