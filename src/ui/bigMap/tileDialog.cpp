/*
 * Builds a tile dialog from a layout and a list of actions. The constructor takes the layout's one
 * button as a pattern, clones it for each action, spreads the clones over the panel and puts the
 * popup frame around the whole. A tap hands the dialog and its stored tile to the action's
 * function.
 */
#include "ui/bigMap/tileDialog.h"

#include "ui/common/evenLetters.h"
#include "ui/frame/popFrame.h"
#include "vq/lang.h"

using namespace engine;

namespace {

// In as few rows as hold them, the upper ones not longer than the lower ones.
void placeButtons(Node& holder, const std::vector<Ref<Button>>& buttons)
{
    constexpr int longestRow = 3;
    constexpr double widest = 244, gap = 8;
    if (buttons.empty()) return;
    const int count = static_cast<int>(std::ssize(buttons));
    // How many rows fit by height, kept between 1 and 10. The button's height counts as at least
    // 1, so the division can't fail.
    const int room = static_cast<int>(std::clamp(holder.size().height / std::max(buttons.front()->size().height, 1.0), 1.0, 10.0));
    // Where height is short, rows grow longer than three: 7 buttons need 3 rows, but with room for
    // 2 they stand as 3 and 4.
    const int rows = std::min((count + longestRow - 1) / longestRow, room);
    const double width = holder.size().width, height = holder.size().height / rows;
    for (int row = 0, next = 0; row < rows; ++row) {
        // Rounding down leaves the remainder to the lower rows: 5 buttons in 2 rows give 5 / 2 =
        // 2, then 3 / 1 = 3.
        const int length = (count - next) / (rows - row);
        for (int i = 0; i < length; ++i, ++next) {
            Button& button = *buttons[static_cast<std::size_t>(next)];
            button.setSize(std::min(widest, width / length - gap), button.size().height);
            // The middle of the button's cell. y grows upwards, so row 0 gets the greatest height.
            button.setPosition(width * (i + 0.5) / length, height * (rows - row - 0.5));
        }
    }
}

}  // namespace

TileDialog::TileDialog(const TileInfo& tile, const std::string& layout, const std::string& title, const std::vector<Action>& actions)
    : tileInfo(tile)
{
    root = loadLayout(config.dirUI.root + layout);
    Node& holder = widget("Panel_buttons");
    // The Ref keeps the pattern alive once the panel has let go of it.
    const Ref<Button> pattern(&holder.get<Button>("Button_act"));
    holder.removeChild(pattern.get());
    std::vector<Ref<Button>> buttons;
    for (const Action& action : actions) {
        const Ref<Button> button = pattern->cloneAs<Button>();
        button->setName("Button_" + std::to_string(action.caption));
        button->setCaption(vq::lang::getStrByID(action.caption));
        button->setEnabled(action.enabled);
        onTap(*button, [this, act = action.act] { act(*this, tileInfo); });
        holder.addChild(button);
        buttons.push_back(button);
    }
    placeButtons(holder, buttons);
    evenLetters({buttons.begin(), buttons.end()});
    addChildUI(make<UI_popFrame>(*root, title));
    addCCNode(root);
}
