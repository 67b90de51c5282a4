// The star of each system: a flare and a disk that turn and pulse, or a black hole.
#include <cmath>
#include <iterator>
#include <numbers>

#include "app/CAsh.h"
#include "engine/RenderBatch.h"
#include "engine/StarModel.h"
#include "engine/TextureManager.h"
#include "screens/galaxy_map/renderer/MapDrawing.h"

namespace {

Colour GetStarColour(StarType starType) {
  constexpr float colours[][3] = {{150, 200, 255}, {170, 230, 255}, {255, 255, 255}, {250, 240, 170}, {240, 200, 100},
                                  {255, 145, 45},  {255, 80, 30},   {255, 255, 255}, {170, 255, 255}};
  if (ToNumber(starType) - 1 >= std::size(colours)) return {1, 1, 1, 1};
  const float* colour = colours[ToNumber(starType) - 1];
  return {colour[0] / 255, colour[1] / 255, colour[2] / 255, 1};
}

}  // namespace

void DrawStar(const MapFrame& frame, int sectorIndex, int slot, const Vector2& centre, StarType starType) {
  constexpr double degreesPerSecond = 40, degree = std::numbers::pi / 180;
  constexpr int layer = 7;
  const double direction = slot % 2 == 0 || starType == StarType::BlackHole ? -1 : 1;
  const double turned = std::fmod(degreesPerSecond * (sectorIndex * slot + frame.clock), 360) * degree * direction;
  const auto draw = [&](const char* picture, float scale, const Colour& colour) {
    frame.batch.AddSprite(centre.x, centre.y, pAsh->textureManager->GetTexturePtr(picture),
                          {.scale = Vector2{scale, scale},
                           .rotation = float(turned),
                           .colour = colour,
                           .centred = true,
                           .layer = layer,
                           .screenRelative = true});
  };
  const Colour tint = GetStarColour(starType);
  if (starType == StarType::BlackHole) return draw("planet\\texture\\Special\\Blackhole.dds", 0.1f, tint);
  const int phase = slot / (sectorIndex == 0 ? 1 : sectorIndex);
  const double pulse = starType == StarType::NeutronStar ? 0.2 : std::cos(frame.clock + phase) * 0.05;
  draw("planet\\texture\\Special\\StarFlare.tga", float(pulse) + 0.125f, tint);
  draw("planet\\texture\\Special\\StarDisk.tga", 0.05f, tint);
  draw(starCorePicture, 0.035f, {1, 1, 1, 1});
}
