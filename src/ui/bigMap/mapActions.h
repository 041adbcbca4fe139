#pragma once

#include "scene/kingdom/mapObject.h"

class UI;

// What a player can do with a tile of the kingdom map, with every question and refusal that comes before it. Menus and
// dialogs call these; `asking` is theirs, and what opens goes to its scene. A dialog closes when a page takes its place.
namespace mapActions {

// --- his own
void enterCity(UI& asking, const TileInfo& tile);
void boosts(UI& asking, const TileInfo& tile);
void ownGathering(UI& asking, const TileInfo& tile);    // his army on a field
void recall(UI& asking, const TileInfo& tile);          // the army that camps or gathers there

// --- others'
void profile(UI& asking, const TileInfo& tile);         // of the city's lord, or of whose army is there
void reinforce(UI& asking, const TileInfo& tile);
void resourceAid(UI& asking, const TileInfo& tile);
void scout(UI& asking, const TileInfo& tile);
void rally(UI& asking, const TileInfo& tile);
void attack(UI& asking, const TileInfo& tile);
void capturedHeroes(UI& asking, const TileInfo& tile);

// --- ground, fields, bosses, the fortress
void occupy(UI& asking, const TileInfo& tile);
void gather(UI& asking, const TileInfo& tile);
void information(UI& asking, const TileInfo& tile);
void kingTitles(UI& asking, const TileInfo& tile);
void boss(UI& asking, const TileInfo& tile);            // shows it ...
void fightBoss(UI& asking, const TileInfo& tile);
void rallyAgainstBoss(UI& asking, const TileInfo& tile);
void moveCity(UI& asking, const TileInfo& tile);        // to another one, for a war
void changeKingdom(UI& asking, const TileInfo& tile);

// --- whether it is possible at all; menus grey what is not
bool isMyKingdom(const TileInfo& tile);                 // the city stands there: armies can go
bool mayOccupy(const TileInfo& tile);                   // open ground, by its kind
bool maySettle(const TileInfo& tile);
bool mayMoveCity(const TileInfo& tile);                 // to a kingdom other than the one where it stands
bool mayChangeKingdom(const TileInfo& tile);
bool battleRuns();                                      // for the fortress

}  // namespace mapActions
