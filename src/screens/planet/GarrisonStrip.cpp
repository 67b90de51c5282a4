// The soldiers on a colony, a box for each race: its owner, its friends, then the others.
#include <algorithm>

#include "app/CAsh.h"
#include "engine/RenderBatch.h"
#include "engine/ShipPictures.h"
#include "engine/TextureManager.h"
#include "foundation/Numbers.h"
#include "galaxy/Races.h"
#include "gui/controls/TextGrid.h"
#include "platform/Texture.h"
#include "race/CRace.h"
#include "race/diplomacy/Relations.h"
#include "race/research/TechFigures.h"
#include "screens/common/HoverTexts.h"
#include "screens/planet/PlanetPainter.h"
#include "screens/planet/PlanetPanels.h"

namespace {

constexpr int boxWidth = 51, boxTop = 690, boxBottom = 765;

// In whole thousands or millions.
std::string FormatSoldiers(u32 soldiers) {
  const u32 step = soldiers >= 1000000 ? 1000000 : soldiers >= 1000 ? 1000 : 1;
  return quorvex_helpers::FormatNumber(1, soldiers / step * step);
}

void DrawBox(PlanetPainter& painter, int x, int race, bool defends) {
  RenderBatch& batch = *painter.game.renderBatch;
  const auto fill = [&](const IntRect& rect, float alpha, int layer) {
    constexpr Colour outline{64 / 255.0f, 90 / 255.0f, 128 / 255.0f, 178 / 255.0f};
    batch.AddRect(rect, {.fill = {3 / 255.0f, 18 / 255.0f, 41 / 255.0f, alpha},
                         .border = outline,
                         .borderWidth = 1,
                         .toScreen = true,
                         .layer = layer});
  };
  const IntRect box{x, boxTop, x + boxWidth, boxBottom};
  fill(box, 0.8f, 10);
  fill({x, 749, x + boxWidth, 761}, 1, 21);
  if (const TexturePtr picture = painter.game.textureManager->GetTexturePtr(GetSoldierPicture(race))) {
    const float scale = float(boxWidth) / float(picture->GetWidth());
    painter.Draw(picture, {0, 0, picture->GetWidth(), picture->GetHeight()}, {float(x), boxTop + 8, scale});
  }
  constexpr float size = 8;
  painter.CentredText(FormatSoldiers(painter.planet.troops[race]), size, x + 25, 752, valueColour);
  painter.Hover(box, [&] {
    const int weapons = quorvex_helpers::GetKindFactor(defends ? race : painter.planet.owner);
    const TextGrid grid{
        painter.game.races[race]->GetGroundCombatTooltip(painter.planet.climate, defends, weapons, true)};
    return planetview_helpers::FormatForTooltip(grid, 0);
  });
}

}  // namespace

void DrawGarrison(PlanetPainter& painter) {
  const CAsh& game = painter.game;
  const int owner = painter.planet.owner;
  std::vector<std::pair<int, bool>> armies;
  const auto add = [&](int race, bool defends) {
    if (painter.planet.troops[race] > 0 && game.races[race]) armies.emplace_back(race, defends);
  };
  add(owner, true);
  for (const bool allied : {true, false}) {
    ForEachRace([&](const CRace& race) {
      if (race.raceId != owner && quorvex_helpers::AreAllied(owner, race.raceId) == allied) add(race.raceId, allied);
    });
  }
  // Up to the governor's list; more than fit there lie one over the other.
  constexpr int first = 40, last = 340;
  const int step = std::min(50, (last - first) / std::max(1, int(armies.size()) - 1));
  for (int x = first; const auto& [race, defends] : armies) {
    DrawBox(painter, x, race, defends);
    x += step;
  }
}
