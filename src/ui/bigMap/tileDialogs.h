/*
 * Declares the dialogs for a tile of the kingdom map: three for camps, three for cities and one
 * for empty ground. Each is made from the tile alone and passes its title and buttons to
 * LordDialog, which draws the card.
 */
#pragma once

#include "ui/bigMap/tileDialog.h"

// A tile with a card of whoever holds it.
class LordDialog : public TileDialog
{
protected:
    LordDialog(const TileInfo& tile, const std::string& title, const std::vector<Action>& actions);
};

struct UI_enemyCamp : LordDialog { explicit UI_enemyCamp(const TileInfo& tile); };
struct UI_myArmyCamp : LordDialog { explicit UI_myArmyCamp(const TileInfo& tile); };
struct UI_unionCamp : LordDialog { explicit UI_unionCamp(const TileInfo& tile); };
struct UI_enemyCity : LordDialog { explicit UI_enemyCity(const TileInfo& tile); };
struct UI_myCity : LordDialog { explicit UI_myCity(const TileInfo& tile); };
struct UI_unionCity : LordDialog { explicit UI_unionCity(const TileInfo& tile); };
struct UI_emptyGround : LordDialog { explicit UI_emptyGround(const TileInfo& tile); };
