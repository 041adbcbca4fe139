#pragma once

class Scene;
struct Building;

// Opens a building's own screen, as the menu over it does.
void showBuildingScreen(Scene& scene, const Building& building);
