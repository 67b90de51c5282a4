// What moves in a frame: the map's selectors and drawing, and every window in its layer. Both batches are filled anew
// each frame, so a window that is raised, moved or hidden needs no other work. The small clocks of the windows run
// here.
#pragma once

namespace galaxyMapView {

void RebuildAnimatedTopBatch(int sector, int subSector);

}  // namespace galaxyMapView
