// The screen on which the player watches a ground invasion. The battle itself belongs to the fleets.
#pragma once

// Enters the screen; false when it can't be shown, and the battle is then fought at once.
bool OpenInvasionScreen();
void BuildInvasionScene();  // for the invasion that has just been set up
void UnloadInvasionUnitTextures();
