/*
 * Hands a tapped building to the screen opener, if set.
 */
#include "obj/cityView.h"

CityView* cityView = nullptr;
std::function<void(const Building&)> openBuildingScreen;

void BuildingObj::onClicked()
{
    if (openBuildingScreen) openBuildingScreen(*this);
}
