// The name of the place on view and the small map of its sub-sector.
#include <algorithm>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "data/texts/TextTables.h"
#include "engine/TextureManager.h"
#include "fleet/combat/CombatQueries.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/objects/Visibility.h"
#include "foundation/Text.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "galaxy/SectorState.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Relations.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/sector/SectorCamera.h"
#include "screens/sector/SectorScreen.h"
#include "screens/sector/SectorSpace.h"
#include "screens/sector/panels/PanelPainter.h"
#include "screens/sector/panels/Panels.h"

using namespace quorvex_helpers;
using namespace sector_layout;
using namespace sector_panels;

namespace {

// A row of the owners' standing toward the player; it is also the place of their dot on the sheet of marks.
enum class Standing { Own, Hostile, Friendly, Other };

Standing GetStanding(int owner) {
  const int player = GetPlayerId();
  if (owner == player) return Standing::Own;
  if (AreFighting(owner, player)) return Standing::Hostile;
  return AreFriendly(owner, player) ? Standing::Friendly : Standing::Other;
}

// From a place inside the sub-sector.
IntPoint ToMiniMap(i32 x, i32 y) {
  return {miniMap.left + miniMapCellPixels * x / miniMapCellUnits.x,
          miniMap.top + miniMapCellPixels * y / miniMapCellUnits.y};
}

void DrawLabel(const CRace& player, u32 star) {
  const std::string sector = FormatString("%1%  %2%, %3%", GxyTitles[GalaxyTitle::Sector],
                                          Abbreviate(pAsh->currentSector), Abbreviate(pAsh->currentSubSector));
  std::string label = FormatString("%1%      %2%", sector, GxyTitles[GalaxyTitle::DeepSpace]);
  if (star) {
    const int race = player.GetPresenceAt(-1, int(pAsh->currentSector), int(pAsh->currentSubSector));
    const std::string owner = race >= 0 ? FormatString("%1% %2%", GetRaceName(race), GxyMiscText[GalaxyMiscText::Space])
                                        : GxyTitles[GalaxyTitle::NeutralSystem];
    DrawEmblem(race, 17, 701, {.scale = 0.2f, .opacity = 64 / 255.0f});
    label = FormatString("%1%  -  %2%  %3%", GetSystemName(star), sector, owner);
  }
  constexpr int room = 173;
  const Pen pen = Narrow(label, {}, room);
  Write(Fit(label, pen, room), 27, 547, pen);
}

void DrawDot(Vector2 middle, float radius, const Colour& colour) {
  pAsh->renderBatch->AddCellSprite(middle.x, middle.y, colour, radius, radius, true, {.toScreen = true},
                                   panel_layer::marks);
}

void DrawPlanets(IntPoint pointedCell) {
  constexpr CodeArray<Standing, Colour, 4> colours = {{{0, 1, 0, 1}, {1, 0, 0, 1}, {0, 0, 1, 1}, {1, 1, 0, 1}}};
  for (u32 i = 0; i < sectorScreen.sectorPlanetCount; ++i) {
    const PLANET_DEF* planet = FindPlanet(sectorScreen.sectorPlanets[i]);
    if (!planet) continue;
    const GalaxyPoint place = GetOrbitOffset(planet->starId, planet->orbit);
    const IntPoint corner = ToMiniMap(place.x, place.y);
    DrawDot({float(corner.x) + 6.25f, float(corner.y) + 6.25f}, 3,
            planet->owner < 0 ? Colour{1, 1, 1, 1} : colours[GetStanding(planet->owner)]);
    ShowHoverText(*pAsh, GetPlanetName(sectorScreen.sectorPlanets[i]),
                  pointedCell == IntPoint{place.x / miniMapCellUnits.x, place.y / miniMapCellUnits.y});
  }
}

void DrawObjectMarks() {
  const bool showAll = IsDeveloperSwitchOn(DeveloperSwitch::ShowAllTaskforces), combat = IsCombatRunning();
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    const OBJ_DEF* object = FindLiveObject(id);
    if (!object || object->subSector != pAsh->currentSubSector || object->sector != pAsh->currentSector) continue;
    if (IsInHyperspace(*object) || object->planetId || (!IsSeenBy(*object, pAsh->playerRaceId) && !showAll)) continue;
    if (combat && !GetObjectExtension(id).inCombat) continue;
    Standing standing = GetStanding(int(object->owner));
    if (standing != Standing::Own && object->shipType == ShipType::Probe) standing = Standing::Hostile;
    const int left = 60 + 10 * ToNumber(standing);
    const IntPoint place = ToMiniMap(object->positionX % subSectorWidth, object->positionY % subSectorHeight);
    DrawMark({left, 140, left + 3, 143}, place.x, place.y);
  }
}

void DrawViewFrame() {
  const IntPoint corner = ToMiniMap(sectorScreen.cameraLocalX, sectorScreen.cameraLocalY);
  const FLOATRECT& view = pAsh->sectorCamera->GetInnerView();
  const auto toX = [&](float x) {
    return float(corner.x + 1) + (x - float(sectorState.scrollX)) * miniMapCellPixels / float(miniMapCellUnits.x);
  };
  const auto toY = [&](float y) {
    return float(corner.y + 1) + (y - float(sectorState.scrollY)) * miniMapCellPixels / float(miniMapCellUnits.y);
  };
  const FLOATRECT frame{toX(view.left), toY(view.top), toX(view.right), toY(view.bottom)};
  // What lies in the next sub-sector has no place on the map.
  pAsh->renderBatch->AddRectangle(
      std::max(frame.left, float(miniMap.left)), std::max(frame.top, float(miniMap.top)),
      std::min(frame.right, float(miniMap.right)), std::min(frame.bottom, float(miniMap.bottom)),
      {.border = {0, 1, 0, 1}, .borderWidth = 1, .toScreen = true, .layer = panel_layer::marks + 2});
}

void DrawDestination() {
  const OBJ_DEF* ship = FindObject(tactical.selectedObject);
  if (!ship || !IsUnderWay(*ship)) return;
  AnimationSet& arrow = sectorScreen.rallyArrowB;
  const IntRect frame = arrow.GetFrameRect();
  arrow.Update(float(sectorScreen.sectorFrameTime));
  if (CellOfPoint(ship->moveTargetX, ship->moveTargetY) != GalaxyCell{pAsh->currentSector, pAsh->currentSubSector})
    return;
  const IntPoint place = ToMiniMap(ship->moveTargetX % subSectorWidth, ship->moveTargetY % subSectorHeight);
  pAsh->renderBatch->AddSpriteInt(
      place.x + 3, place.y + 3, pAsh->textureManager->GetTexturePtr(arrow.fileName),
      {.source = frame, .scale = Vector2{0.2f, 0.1f}, .centred = true, .toScreen = true, .layer = panel_layer::marks});
}

}  // namespace

void DrawMiniMap(IntPoint pointer) {
  const CRace* player = FindRace(GetPlayerId());
  if (!player) return;
  const u32 star = sectorScreen.sectorStarSystem;
  const IntPoint pointedCell{(pointer.x - miniMap.left) / miniMapCellPixels,
                             (pointer.y - miniMap.top) / miniMapCellPixels};
  DrawBox(miniMap, Rgba(5, 8, 14, 215), {}, panel_layer::ground - 1);  // the field would shine through
  DrawLabel(*player, star);
  if (star) {
    if (ArePlanetsShown(star)) DrawPlanets(pointedCell);
    DrawDot({113.45f, 656.45f}, 4.25f, Rgba(255, 162, 1, 255));
    ShowHoverText(*pAsh, GetSystemName(star), pointedCell == IntPoint{miniMapCells / 2, miniMapCells / 2});
  }
  DrawObjectMarks();
  DrawViewFrame();
  DrawDestination();
}
