#pragma once

// Families of buildings (column `showtype`): each has its own screen and buttons.
namespace showtype {
enum Family : int {
    mainBuilding = 1, resourceField, storehouse, academy, altar, barracks, embassy, smithy, hallOfWar = 10, hospital,
    market, prison, villa, wall, watchtower, courtyard, cemetery, activityBuilding
};
}
