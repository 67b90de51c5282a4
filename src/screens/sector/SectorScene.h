// The sector's sky: star field, nebula, star and planets, with the field's batches over them and a glow over all.
#pragma once

#include "engine/Texture.h"
#include "screens/sector/SectorSpace.h"

void TileStarField();

// Places the star and the planets for this frame, and queues what is flat of them: an anomaly and the planets' rings.
void SectorStarSystemBlit(const SectorPointer& pointer);

// The finished picture; null when nothing can be drawn.
TexturePtr RenderSectorScene(float seconds, bool withGrid);
