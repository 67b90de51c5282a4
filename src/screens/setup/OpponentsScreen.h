// The screen on which the player's opponents are set up.
#pragma once

class CAsh;

// With one of the ten rows chosen.
void OpenOpponentsView(CAsh& game, int row);
void RegisterOpponentsScreen();
