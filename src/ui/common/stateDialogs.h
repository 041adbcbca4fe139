#pragma once

// Shows the dialogs that the player's state asks for in whatever scene there is.
void connectStateDialogs();
