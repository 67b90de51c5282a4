// The first steps of a new galaxy, in the order in which they run. Only CAsh::GenerateGalaxy calls them.
#pragma once

void PlaceNebulae();
void CreateStars();
void PlaceStars();
void AssignHomeSystems();
void PlaceAnomalies();
void CentreSmallGalaxy();  // the smallest galaxy lies in the middle, across two sectors
