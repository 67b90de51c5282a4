// The cell of the map whose system and task forces the panels show.
#pragma once

// Makes a cell the displayed place and shows its panels; what isn't above 0 keeps the place.
void GalaxyView(int sector, int subSector);
