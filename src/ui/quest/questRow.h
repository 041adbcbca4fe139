#pragma once

#include "engine/node.h"

struct QuestsRow;

// Image_quest, Label_name and Label_text of a row or panel.
void showQuest(engine::Node& place, const QuestsRow& quest);
void showQuestPicture(engine::Node& place, const QuestsRow& quest);
