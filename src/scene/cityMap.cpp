#include "scene/cityMap.h"

cityMap::cityMap(bool) : Scene(CITY)
{
}
