// Three layers of grey points between the passes of the sector's scene. They drift, and they move against the camera at
// different rates, which gives the sky its depth.
#pragma once

#include "foundation/Ids.h"

void MakeParallaxStars();

// Each draws at once.
void SectorParallaxSlowBlit();
void SectorParallaxMediumBlit();
void SectorParallaxFastBlit();

void OnSectorCameraMoved(i32 dScrollX, i32 dScrollY);  // galaxy units
