// The steps of a new galaxy, in the order in which they run. Only CAsh::GenerateGalaxy calls them.
#pragma once

#include "foundation/Ids.h"

void PlaceNebulae();
void CreateStars();
void PlaceStars();
void AssignHomeSystems();
void PlaceAnomalies();
void CentreSmallGalaxy();  // the smallest galaxy lies in the middle, across two sectors

void CreatePlanets();
void SettleHomeWorlds();
void AddHomeAreaColonies();
void PlaceSpecialPlanets();
