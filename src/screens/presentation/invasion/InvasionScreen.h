// The screen on which the player fights a ground invasion. The battle itself belongs to the fleets; the screen sets its
// pace, shows it and takes the player's word.
#pragma once

class CAsh;

// Enters the screen, before the battle is set up. False in a game without a window.
bool OpenInvasionScreen(CAsh& game);
// For the invasion that has just been set up.
void PrepareInvasionScreen(CAsh& game);

void RegisterInvasionScreen();
