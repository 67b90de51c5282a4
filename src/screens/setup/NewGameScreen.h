// The new game screen: the galaxy, the player's race and his opponents, the missions.
#pragma once

class CAsh;

// The screen must be current.
void NewGameView(CAsh& game);
void RegisterNewGameScreen();

// What the player has set up becomes a game, and the first screen of it opens.
void BeginNewGame();
// The pictures that only this screen shows.
void ReleaseNewGameImages();
