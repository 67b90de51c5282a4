// The galaxy in the corner of the screen. Where a place is to be picked it shows only those that can be.
#include <algorithm>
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
#include "race/RaceNames.h"
#include "race/colonies/ColonyQueries.h"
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
  return owner >= 0 ? quorvex_helpers::GetRaceColour(owner) : Colour{1, 1, 1, 1};
}

// Names already on the map: one that would cover another is left out.
using WrittenNames = std::vector<IntRect>;

bool HasRoom(const WrittenNames& names, const IntRect& area) {
  return std::ranges::none_of(names, [&](const IntRect& name) {
    return area.left < name.right && name.left < area.right && area.top < name.bottom && name.top < area.bottom;
  });
}

void WriteName(CAsh& game, RenderBatch& batch, u32 systemId, IntPoint corner, const Colour& colour,
               WrittenNames& names) {
  constexpr int size = 7, gap = 4;
  const std::string name = quorvex_helpers::GetSystemName(systemId);
  const int width = MeasureWritten(game, name, size);
  const int x = std::clamp(corner.x - 5, smallMap.left, std::max(smallMap.left, smallMap.right - width));
  const int y = corner.y + 2 * mapCellSize < smallMap.bottom ? corner.y + 10 : corner.y - mapCellSize;
  const IntRect area{x, y, x + width + gap, y + size + 2};
  if (!HasRoom(names, area)) return;
  names.push_back(area);
  game.DrawText(name, false, batch, talkLayer, size, x, y, ToControlColour(colour.r, colour.g, colour.b), 0);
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
  WrittenNames names;
  for (u32 id = 1; id <= game.starCount; ++id) {
    if (!talks::DiplomacyMapSystemFilter(id)) continue;
    const STAR_DEF& star = *FindStar(id);
    if (GetCellIndex(star.sector, star.subSector) < 0) continue;
    const IntPoint corner = GetCellCorner({star.sector, star.subSector});
    if (const std::optional<Colour> colour = named ? GetNameColour(id) : std::nullopt) {
      WriteName(game, batch, id, corner, *colour, names);
    }
    AddStar(game, batch, star, corner);
  }
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    if (talks::IsPartnersShipShown(id)) AddShip(game, batch, *FindObject(id));
  }
}

}  // namespace talkView
