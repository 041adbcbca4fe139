#include "ui/quest/questRow.h"

#include "config.h"
#include "engine/widgets.h"
#include "game.h"
#include "vq/uiHelper.h"

using namespace engine;

// A quest about a building shows the building.
void showQuestPicture(Node& place, const QuestsRow& quest)
{
    const UpgradeRow* building = quest.image.starts_with("build_") ? game.data.upgradeStep(quest.parameter1, 0) : nullptr;
    vq::uiHelper::fitImage(place.get<Image>("Image_quest"),
                           building ? config.dirUI.building + building->img : config.dirUI.quest + quest.image);
}

void showQuest(Node& place, const QuestsRow& quest)
{
    showQuestPicture(place, quest);
    place.get<Label>("Label_name").setText(quest.name);
    place.get<Label>("Label_text").setText(quest.text);
}
