// The planet itself, turning in space behind the panels with its moons.
#pragma once

#include <memory>
#include <vector>

#include "foundation/Ids.h"

class CAsh;
class CelestialBody;
struct PLANET_DEF;

// With its ring. The moons follow the place and the size of their parent.
std::shared_ptr<CelestialBody> MakePlanetBody(CAsh& game, u32 planetId);
std::vector<std::shared_ptr<CelestialBody>> MakeMoonBodies(CAsh& game, const PLANET_DEF& planet,
                                                           const std::shared_ptr<CelestialBody>& parent);

void BuildPlanetScene(CAsh& game);
void ClearPlanetScene();  // the planets of the next game have the same ids

// Into a picture of its own, with its bright parts glowing, and then onto the screen below everything else.
void DrawPlanetScene(CAsh& game);
