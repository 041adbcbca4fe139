#include "ui/quest/questRow.h"

#include "config.h"
#include "engine/widgets.h"
#include "game.h"
#include "obj/buildingKind.h"
#include "vq/tables/cityRows.h"
#include "vq/tables/systemRows.h"
#include "vq/uiHelper.h"

using namespace engine;

namespace {

// A quest about a building shows the building; the wall is drawn in pieces, so its gate stands for it.
std::string pictureOf(const QuestsRow& quest)
{
    const UpgradeRow* building = quest.image.starts_with("build_") ? game.data.upgradeStep(quest.parameter1, 0) : nullptr;
    if (!building) return config.dirUI.quest + quest.image;
    return config.dirUI.building + building->img + (quest.parameter1 == buildingKind::wall ? "_gate.png" : "");
}

}  // namespace

void showQuestPicture(Node& place, const QuestsRow& quest)
{
    vq::uiHelper::fitImage(place.get<Image>("Image_quest"), pictureOf(quest));
}

void showQuest(Node& place, const QuestsRow& quest)
{
    showQuestPicture(place, quest);
    place.get<Label>("Label_name").setText(quest.name);
    place.get<Label>("Label_text").setText(quest.text);
}
