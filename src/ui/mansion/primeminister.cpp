/*
 * Keeps one row for each reminder in step with the game. heartbeat() works out the states anew and
 * redraws what has changed, while arrange() sees to the order, the check boxes and the glow on the
 * top row. arrange() runs once the rows are built and again on each mansion light message. The
 * button of a row hands the state it shows at that moment to goTo(), and the check box writes to
 * checkedPMTbl.
 */
#include "ui/mansion/primeminister.h"

#include "dataMgr/checkedPMTbl.h"
#include "dataMgr/mansionMgr/mansionMgr.h"
#include "player.h"
#include "ui/common/countdown.h"
#include "ui/guide/guideSteps.h"
#include "ui/mansion/reminderWay.h"
#include "ui/msgBox/msgBox.h"
#include "vq/lang.h"
#include "vq/text.h"
#include "vq/uiEffect.h"

#include <algorithm>

using namespace engine;
using vq::lang::getStrByID;

namespace {

// The same label serves one state after another. An animation of the last one could still run or
// have left the label half faded, so both are reset before the new text goes in.
void showText(Label& label, const ReminderState& state)
{
    label.stopAllActions();
    label.setOpacity(255);
    if (state.more.empty()) label.setText(state.text);
    else vq::uiEffect::setLabelAni(label, state.text, state.more);
}

// Times run on; the rest stays as it is until the state changes.
void show(Node& row, const ReminderState& state, bool changed)
{
    const bool running = state.priority == ReminderState::RUNNING;
    if (running) showCountdown(row, static_cast<int>(state.goal));
    if (!changed) return;
    row.get("Panel_running").setVisible(running);
    row.get("Label_txt").setVisible(!running);
    showText(row.get<Label>(running ? "Label_work" : "Label_txt"), state);
    auto& button = row.get<Button>("Button_act");
    button.setVisible(state.button != 0);
    if (state.button != 0) button.setCaption(getStrByID(state.button));
}

}  // namespace

UI_PrimeMinister::UI_PrimeMinister()
{
    openPage("primeMinisterUi.json", getStrByID(8131));
    const Ref<Node> pattern = list("ListView_content").takeTemplate("Panel_reminder");
    // Reminders are numbered from 1. One without an icon gets no row, nor does the king's battle
    // while it doesn't concern the player.
    for (int number = 1; number <= std::ssize(reminders); ++number) {
        const bool concerns = number != Reminder::KING_BATTLE || kingBattleConcerns();
        if (reminderOf(number).icon && concerns) addRow(number, *pattern);
    }
    arrange();
    listen<MSG::MAIN_MENU_MANSION_LIGHT>([this] { arrange(); });

    // Relies on the builder having got a row above, as the result of the search is used unchecked.
    Node& builder = *std::ranges::find(rows, Reminder::BUILDER, &Row::number)->node;
    guideSteps(*this, {{{2007, 4005}, builder.get("Button_act"), builder, [this, &builder] {
        ListView& shown = list("ListView_content");
        // The builder's place depends on the sorting, so the list is scrolled to wherever he
        // stands now.
        shown.showItem(static_cast<std::size_t>(shown.indexOf(&builder)));
    }, [this] { closeAll(); }}});
}

void UI_PrimeMinister::heartbeat(double dt)
{
    UI::heartbeat(dt);
    for (Row& row : rows) {
        ReminderState now = reminderOf(row.number).state();
        // Compared before the move, which leaves `now` without its contents.
        const bool changed = now != row.state;
        row.state = std::move(now);
        show(*row.node, row.state, changed);
    }
}

void UI_PrimeMinister::addRow(int number, const Node& pattern)
{
    const Reminder& reminder = reminderOf(number);
    // The tap handler below keeps this reference and so sees later states too. It stays valid
    // because a deque doesn't move its elements when it grows at the end; a vector might.
    const Row& row = rows.emplace_back(number, pattern.clone(), reminder.state());
    row.node->get<Image>("Image_icon").setImage(config.dirUI.common + reminder.icon);
    onTap(row.node->get("Image_checkBox"), [this, number] { tapSwitch(number); });
    Node& button = row.node->get("Button_act");
    onTap(button, [this, &button, &row] { goTo(*this, button, row.state); });
    show(*row.node, row.state, true);
}

void UI_PrimeMinister::arrange()
{
    // Brings the states up to date first, since the sorting goes by their priority.
    heartbeat(0);
    std::vector<const Row*> order;
    for (const Row& row : rows) {
        const bool on = player.checkedPMTbl->isOn(row.number);
        row.node->get<Image>("Image_checkBox").setImage(config.dirUI.common + (on ? "check_on.png" : "check_off.png"));
        order.push_back(&row);
    }
    // False sorts before true, so rows that are switched on lead, and among them the lower
    // priority: (on, 2), (on, 5), (off, 1). Equal rows stay in the order of their numbers.
    std::ranges::stable_sort(order, {}, [](const Row* row) {
        return std::pair(!player.checkedPMTbl->isOn(row->number), row->state.priority);
    });
    ListView& shown = list("ListView_content");
    std::size_t place = 1;                          // below the greeting
    for (const Row* row : order) {
        // Filled from the top, so the places above are settled already. A row that stands right
        // isn't touched.
        if (shown.item(place) != row->node) shown.insert(place, row->node);
        ++place;
    }
    glowOnTop(*order.front());
}

// A glow that is already on the right button is kept, so it doesn't start anew with each message.
// If the top row has nothing to do, the old glow goes and `glow` becomes null.
void UI_PrimeMinister::glowOnTop(const Row& top)
{
    Node& button = top.node->get("Button_act");
    const bool invites = top.state.priority != ReminderState::NOTHING;
    if (glow && invites && glow->parent() == &button) return;
    if (glow) glow->removeFromParent();
    glow = invites ? vq::uiEffect::innerGlow(button, 1) : nullptr;
}

// Switching on works at once, switching off only after a question. The answer needs just the
// number, not this screen.
void UI_PrimeMinister::tapSwitch(int number)
{
    if (!player.checkedPMTbl->isOn(number)) return player.checkedPMTbl->set(number, true);
    UI_msgBox::ask(*this, 6034, vq::format(getStrByID(8167), getStrByID(reminderOf(number).name)),
                   [number] { player.checkedPMTbl->set(number, false); });
}
