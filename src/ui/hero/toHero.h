#pragma once

class UI;

// Opens the lord's hero, or tells who holds him. False when he has fallen.
bool openLordHero(UI& asking);

// To the cemetery, where he can be revived; if he is lost for good, to the room where the next one waits.
void leadToFallenHero(UI& asking);
