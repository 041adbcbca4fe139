/*
 * Gives each captive a release and an execute button and shows the countdown of the execution
 * under way. Taps go to the prison manager, and its news comes back through heard and rowsChanged,
 * which set the buttons anew. Heartbeat rewrites the times, so rows stay in place while they run
 * down.
 */
#include "ui/prison/killHero.h"

#include "game.h"
#include "playerData/lordName.h"
#include "ui/common/countdown.h"
#include "ui/informationBuilding/levelTable.h"
#include "ui/msgBox/msgBox.h"
#include "vq/common.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/tables/cityRows.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

UI_killHero::UI_killHero(const Building& building) : CaptivesPage("prison_killHero.json", "Panel_captive"), level(building.build.lv)
{
    onTap("Button_more", [this, building] { addModalUI(make<UI_levelTable>(building)); });
    showCaptives();
}

std::string UI_killHero::textOf(const Prisoner& hero) const
{
    constexpr int longest = 18;
    const std::string lord = vq::format(getStrByID(4007), lordName(hero.unionName, hero.ownerName));
    return vq::common::omitString(lord, longest) + "\n" + vq::format(getStrByID(4009), vq::datetime::strTime(hero.leaves.left()));
}

PrisonMgr::ShowLoading UI_killHero::loadingOn(std::int64_t localID, const char* button)
{
    // Finds the row when the spinner is wanted, not when this function is made, as a new listing
    // replaces the rows. The captive must still have a row then.
    return [this, localID, button] { return showLoading(&rows.at(localID)->get(button)); };
}

void UI_killHero::fill(Node& row, const Prisoner& hero)
{
    onTap(row.get("Button_release"), [this, id = hero.localID] { prisonMgr.freeHero(id, loadingOn(id, "Button_release")); });
    onTap(row.get("Button_execute"), [this, id = hero.localID] { execute(id); });
}

void UI_killHero::rowsChanged()
{
    widget("Label_empty").setVisible(rows.empty());
    showButtons();
}

void UI_killHero::heard(int news)
{
    if (news == PrisonMgr::EXECUTION || news == PrisonMgr::LOYALTY) showButtons();
}

void UI_killHero::showButtons()
{
    const Execution& execution = prisonMgr.getKillCD();
    for (const auto& [localID, row] : rows) {
        const Prisoner* hero = prisonMgr.getHeroByLocalID(localID);
        const bool condemned = hero && execution.awaits(*hero);
        // Only the condemned captive can't be released, whereas a running execution disables the
        // execute button on every row. His own is hidden in favour of the countdown panel.
        row->get<Button>("Button_release").setEnabled(!condemned);
        row->get<Button>("Button_execute").setEnabled(!execution.ends.running());
        row->get("Button_execute").setVisible(!condemned);
        row->get("Panel_execution").setVisible(condemned);
    }
}

void UI_killHero::execute(std::int64_t localID)
{
    constexpr int hour = 3600, longest = 3 * 24 + 17;
    const PrisonRow* prison = game.data.prison.atLevel(level);
    // At most 89 hours. A prison row with 20 leaves 69 hours, which is 248400 seconds; a level
    // without a row gets the full time.
    const int hours = longest - (prison ? prison->earlierseGuillotine : 0);
    UI_msgBox::ask(*this, 4017, vq::format(getStrByID(4018), vq::datetime::strTime(hours * hour)), [this, localID] {
        // The captive may have left the list while the question was open.
        if (rows.contains(localID)) prisonMgr.killHero(localID, loadingOn(localID, "Button_execute"));
    });
}

void UI_killHero::heartbeat(double dt)
{
    UI::heartbeat(dt);
    const Execution& execution = prisonMgr.getKillCD();
    for (const Prisoner& hero : prisonMgr.getHeros()) {
        const auto row = rows.find(hero.localID);
        if (row == rows.end()) continue;
        // The text contains the time until he leaves, so it is written again each time.
        row->second->get<Label>("Label_text").setText(textOf(hero));
        if (execution.awaits(hero))
            showTimeLeft(row->second->get("Panel_execution"), execution.ends.left(), execution.total_cd,
                         getStrByID(4004) + " %s");
    }
}
