/*
 * Shows the player's name either still or rolling, and works out his progress within the level,
 * both from the global player.
 */
#include "ui/common/lord.h"

#include "game.h"
#include "player.h"
#include "vq/common.h"
#include "vq/tables/heroRows.h"
#include "vq/uiHelper.h"

using namespace engine;

void showPlayerName(Node& screen, int fits)
{
    constexpr const char* rollingName = "rollingName";
    auto& still = screen.get<Label>("Label_name");
    still.setText(player.getName());
    Node& strip = screen.get("Panel_name");
    Node& mask = strip.get("Panel_nameMask");
    constexpr double rim = 10;                          // as a rolling name keeps it
    // The room runs from the label's x to the mask's right edge less the rim: a mask at 100, 200
    // wide and unscaled, with the label at 110 leaves 180.
    const double room = mask.position().x + mask.size().width * mask.scaleX() - rim - still.position().x;
    still.setVisible(vq::common::getStrLength(player.getName()) <= fits && still.size().width * still.scaleX() <= room);
    // Removed before the return, so that a name which now fits doesn't keep its rolling copy, and
    // repeated calls don't pile up copies.
    if (Node* former = strip.find(rollingName)) former->removeFromParent();
    if (still.visible()) return;
    const Ref<Label> rolling = still.cloneAs<Label>();
    // Without its name the copy can't be mistaken for Label_name in a later search.
    rolling->setName("");
    rolling->setVisible(true);
    vq::uiHelper::bindRollLabel(rolling, strip, mask)->setName(rollingName);
}

double levelPercent()
{
    const HeroLvRow* row = game.data.heroLv.atLevel(player.getLv());
    // 50 of 200 gives 25. Without a row, or with nothing left to earn, the bar counts as full.
    return row && row->exp > 0 ? 100.0 * static_cast<double>(player.getExp()) / static_cast<double>(row->exp) : 100;
}
