#pragma once

#include <cstdint>
#include <functional>

class BuildingView;
class cityMap;

// Leads the player through his city: the view moves there, and a menu or an arrow shows what to tap next.
namespace lead {

void inCity(std::function<void(cityMap&)> there);            // from another scene the city is entered first
bool toBuilding(cityMap& city, std::int64_t kind);           // to the highest, with its menu open; false: none is built
bool toPlotFor(cityMap& city, std::int64_t kind);            // to a free one, with an arrow over it; false: there is none
void toPlot(cityMap& city, BuildingView& plot);              // only looks there
bool toQuest(cityMap& city, std::int64_t quest);             // to its building, or to a plot for that
bool pointAtQuest(cityMap& city, std::int64_t quest);        // an arrow over that place
void showQuest(std::int64_t quest);                          // the same; from another scene only to the city
void toBuilder(cityMap& city);                               // where he works, else to the main quest; with a word about it

void say(int langID);                                        // a floating hint

}  // namespace lead
