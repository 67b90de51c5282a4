// The planet itself, turning in space behind the panels with its moons.
#pragma once

class CAsh;

void BuildPlanetScene(CAsh& game);
void ClearPlanetScene();  // the planets of the next game have the same ids

// Into a picture of its own, with its bright parts glowing, and then onto the screen below everything else.
void DrawPlanetScene(CAsh& game);
