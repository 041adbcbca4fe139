#include "ui/common/lord.h"

#include "game.h"
#include "player.h"
#include "vq/common.h"
#include "vq/uiHelper.h"

using namespace engine;

void showPlayerName(Node& screen, int fits)
{
    constexpr const char* rollingName = "rollingName";
    auto& still = screen.get<Label>("Label_name");
    still.setText(player.getName());
    still.setVisible(vq::common::getStrLength(player.getName()) <= fits);
    Node& strip = screen.get("Panel_name");
    if (Node* former = strip.find(rollingName)) former->removeFromParent();
    if (still.visible()) return;
    auto rolling = make<Label>(player.getName(), still.fontSize());
    rolling->setTextColor(still.textColor());
    vq::uiHelper::bindRollLabel(rolling, strip, screen.get("Panel_nameMask"))->setName(rollingName);
}

double levelPercent()
{
    const HeroLvRow* row = game.data.heroLv.atLevel(player.getLv());
    return row && row->exp > 0 ? 100.0 * static_cast<double>(player.getExp()) / static_cast<double>(row->exp) : 100;
}
