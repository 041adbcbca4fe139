#pragma once

class Scene;
struct Building;

// Opens a building's own screen, as the menu over it does. Where the screen is still to come, a hint says so.
void showBuildingScreen(Scene& scene, const Building& building);
