// The maps of the planets in 3D.
#pragma once

#include <string>

#include "foundation/Ids.h"

class CelestialBody;

namespace quorvex_helpers {

// Kinds: 0 to 8 the climates, 9 to 17 the worlds of the solar home system by orbit, 18 a further moon. Variants: 0
// colours, 1 clouds, 2 water, 3 air, 4 night, 5 relief, 6 reflection, 7 glow, 8 detail. Quality: 1 low to 3 high.
std::string GetPlanetTexturePath(u32 kind, u32 variant, u32 quality);

// Fills a body's maps at the quality that the player has chosen. A map without a file stays empty.
void GetPlanetTexture(u32 kind, CelestialBody& body);

}  // namespace quorvex_helpers
