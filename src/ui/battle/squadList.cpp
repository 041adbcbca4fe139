/*
 * Shows a row for each squad with its name and what is left of it, and a mark that blinks at the
 * row now fighting. The constructor clones the rows and fills them through show(). Later calls
 * name a squad by its index in the given list, which must exist because it isn't checked.
 */
#include "ui/battle/squadList.h"

#include <algorithm>

using namespace engine;

SquadList::SquadList(Node& panel, const Node& rowTemplate, const std::vector<Squad>& squads_, bool downward)
    : squads(squads_), mark(&panel.get("Image_mark"))
{
    constexpr double rowHeight = 36, width = 282, border = 20;
    // The last squad's row is at 0 and the first is farthest from it. Three rows going downward
    // are at -72, -36 and 0, so the background is centred at -36.
    const double step = downward ? -rowHeight : rowHeight, count = static_cast<double>(squads.size());
    Node& background = panel.get("Image_list");
    background.setSize(width, rowHeight * count + border);
    background.setPosition(0, step * (count - 1) / 2);
    background.setVisible(!squads.empty());
    mark->setVisible(!squads.empty());
    for (std::size_t i = 0; i < squads.size(); ++i) {
        rows.push_back(rowTemplate.clone());
        rows[i]->setPosition(0, step * static_cast<double>(squads.size() - 1 - i));
        rows[i]->get<Label>("Label_name").setText(squads[i].name);
        panel.addChild(rows[i]);
        show(i, squads[i].full);
    }
    mark->run(action::forever(action::sequence({action::fadeOut(0.5), action::fadeIn(0.3), action::delay(0.6)})));
}

void SquadList::select(std::size_t place)
{
    constexpr double larger = 1.1;
    for (std::size_t i = 0; i < rows.size(); ++i) rows[i]->setScale(i == place ? larger : 1);
    mark->setPosition(mark->position().x, rows[place]->position().y);
}

void SquadList::show(std::size_t place, std::int64_t left)
{
    rows[place]->get<Label>("Label_count").setText(std::to_string(left) + "/" + std::to_string(squads[place].full));
    rows[place]->get<ProgressBar>("ProgressBar_left").setShare(left, squads[place].full);
}
