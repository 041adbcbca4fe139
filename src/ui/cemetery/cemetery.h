#pragma once

#include "ui/common/tabbedPage.h"

struct BuildingRow;

// The cemetery: the lord's own fallen hero, and the heroes who were executed.
class UI_cemetery : public TabbedPage
{
public:
    explicit UI_cemetery(const BuildingRow& kind);

private:
    Ref<UI> makePage(int tab) override;
    const BuildingRow& kind;
};
