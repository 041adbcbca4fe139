#pragma once

#include "obj/building.h"
#include "ui/common/tabbedPage.h"

// The prison: captives are released and executed on one tab, won over on the other.
class UI_prison : public TabbedPage
{
public:
    explicit UI_prison(const Building& building);

private:
    Ref<UI> makePage(int tab) override;
    Building building;
};
