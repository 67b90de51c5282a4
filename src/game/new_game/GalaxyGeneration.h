// The steps of a new galaxy once its stars stand, in the order in which CAsh::GenerateGalaxy takes them.
#pragma once

#include "data/codes/PlanetFeatures.h"
#include "foundation/Ids.h"

void CreatePlanets();
void SettleHomeWorlds();
void AddHomeAreaColonies();
void PlaceSpecialPlanets();

// Category of site that goes with a planet's find 1..46; several draw it at random.
Site GetSpecialCategory(Find specialId);
