// The home system with the nine planets whose sizes and surfaces everybody knows.
#pragma once

#include "galaxy/GameState.h"

inline bool IsInSolarSystem(const PLANET_DEF& planet) {
  return gameState.solarHomeSystem != 0 && planet.starId == gameState.solarHomeSystem;
}

// It still looks as everybody knows it: nobody has changed its climate.
inline bool IsSolarWorld(const PLANET_DEF& planet) {
  return IsInSolarSystem(planet) && planet.climate == planet.generatedClimate && planet.orbit >= 1 && planet.orbit <= 9;
}
