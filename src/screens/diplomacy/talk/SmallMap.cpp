// The galaxy in the corner of the screen. Where a place is to be picked it shows only those that can be.
#include <algorithm>
#include <utility>
#include <vector>

#include "ai/talks/Talk.h"
#include "app/CAsh.h"
#include "engine/ArtCells.h"
#include "engine/DirDraw.h"
#include "engine/RenderBatch.h"
#include "engine/SharedTextures.h"
#include "foundation/Colour.h"
#include "foundation/GameSettings.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/colonies/ColonyQueries.h"
#include "screens/common/RaceColourText.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/diplomacy/talk/TalkScreen.h"

namespace talkView {

namespace {

// Nothing for a system that goes without its name.
std::optional<Colour> GetNameColour(u32 systemId) {
  const int owner = GetSystemOwner(-1, systemId);
  const bool theirs = owner == diplomacyContext.partnerRaceId && talks::IsSystemShown(systemId);
  const bool target = diplomacyContext.page == TalkPage::Colony;  // which may be anybody's
  if (owner != GetPlayer().raceId && !theirs && !target && !IsDeveloperSwitchOn(DeveloperSwitch::ShowAllStars)) {
    return {};
  }
  return owner >= 0 ? GetRaceTextColour(owner) : Colour{1, 1, 1, 1};
}

struct MapMarks {
  std::vector<IntRect> stars, names;
};

bool HasRoom(const std::vector<IntRect>& marks, const IntRect& area) {
  return std::ranges::none_of(marks, [&](const IntRect& mark) {
    return area.left < mark.right && mark.left < area.right && area.top < mark.bottom && mark.top < area.bottom;
  });
}

// Below the star or above it, if possible clear of the other stars. One that would cover another name is left out.
void WriteName(CAsh& game, RenderBatch& batch, u32 systemId, IntPoint corner, const Colour& colour, MapMarks& marks) {
  constexpr int size = 7, gap = 4;
  const std::string name = quorvex_helpers::GetSystemName(systemId);
  const int width = MeasureWritten(game, name, size);
  const int x = std::clamp(corner.x - 5, smallMap.left, std::max(smallMap.left, smallMap.right - width));
  for (const bool clearOfStars : {true, false}) {
    for (const int y : {corner.y + 10, corner.y - size}) {
      const IntRect area{x, y, x + width + gap, y + size + 2};
      if (y < smallMap.top || y + mapCellSize > smallMap.bottom || !HasRoom(marks.names, area)) continue;
      if (clearOfStars && !HasRoom(marks.stars, area)) continue;
      marks.names.push_back(area);
      return game.DrawText(name, false, batch, talkLayer, size, x, y, ToControlColour(colour.r, colour.g, colour.b), 0);
    }
  }
}

void AddStar(CAsh& game, RenderBatch& batch, const STAR_DEF& star, IntPoint corner) {
  if (!IsStarType(star.starType)) return;
  IntRect icon = GetCell(ArtCell::StarIcons);
  icon.top += mapCellSize * int(ToNumber(star.starType) - ToNumber(StarType::O));
  icon.bottom = icon.top + mapCellSize;
  DrawScreenSprite(game, batch, {GetSheetFile(ArtSheet::lex), icon, float(corner.x), float(corner.y), 1.05f});
}

void AddShip(CAsh& game, RenderBatch& batch, const OBJ_DEF& ship) {
  if (GetCellIndex(ship.sector, ship.subSector) < 0) return;
  const IntPoint corner = GetCellCorner({ship.sector, ship.subSector});
  batch.AddSpriteInt(corner.x + 5, corner.y + 5,
                     game.dirDraw->GetSurface(sharedTextures.raceEmblemTextures[ship.owner]),
                     {.scale = Vector2{0.04f, 0.04f}, .centred = true, .toScreen = true, .layer = 20});
}

}  // namespace

void BuildDiplomacyGalaxyMap(CAsh& game) {
  RenderBatch& batch = *game.GetRenderBatch(mapBatchName);
  batch.Clear();
  const bool named = game.preferences->GetBool("Legend_StarNames");
  std::vector<std::pair<u32, IntPoint>> systems;
  MapMarks marks;
  for (u32 id = 1; id <= game.starCount; ++id) {
    const STAR_DEF& star = *FindStar(id);
    if (!talks::DiplomacyMapSystemFilter(id) || GetCellIndex(star.sector, star.subSector) < 0) continue;
    const IntPoint corner = GetCellCorner({star.sector, star.subSector});
    systems.emplace_back(id, corner);
    marks.stars.push_back({corner.x + 3, corner.y + 3, corner.x + 6, corner.y + 6});
  }
  for (const auto& [id, corner] : systems) {
    const std::optional<Colour> colour = named ? GetNameColour(id) : std::nullopt;
    if (colour) WriteName(game, batch, id, corner, *colour, marks);
    AddStar(game, batch, *FindStar(id), corner);
  }
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    if (talks::IsPartnersShipShown(id)) AddShip(game, batch, *FindObject(id));
  }
}

}  // namespace talkView
