#pragma once

#include "playerData/goods.h"
#include "ui/ui.h"

// Shows one gem or material and what it is good for; a touch closes it.
class UI_gemMaterialInfo : public UI
{
public:
    explicit UI_gemMaterialInfo(const Good& good);
};

void showGoodInfo(UI& asking, std::int64_t sid);        // any other item: nothing opens
void showFirstItem(UI& asking, const Record& items);    // of a list sid, count, ...
