/*
 * Plays a campaign fight as a modal battle over the current scene and, when it has ended, lets
 * copyManager handle the result, closing the battle if that returns false.
 */
#include "ui/campaign/fight.h"

#include "dataMgr/copyManager.h"
#include "game.h"
#include "player.h"
#include "scene/scene.h"
#include "ui/battle/battle.h"

void playFight(const Record& reply)
{
    const Ref<Scene> scene = game.curScene;
    if (!scene) return;
    // Holds its own copy of the reply, which is needed again when the battle ends, long after this
    // call.
    const auto ended = [reply](const BattleSide& attackerInfo, const BattleSide&, UI_battle& battle) {
        if (!player.copyManager->handleFightResult(reply, attackerInfo, &battle)) battle.close();
    };
    scene->addModalUI(make<UI_battle>(CopyManager::groupOf(vq::num(reply, "id")), reply, ended));
}
