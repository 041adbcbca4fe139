#pragma once

class TableRows;

// What the barracks' table of levels tells besides.
void addArmySections(TableRows& rows);
void addTrainingBonus(TableRows& rows);
